// A running program with an empty scene, its interface on a screen of 540 x 960 pixels, and the game's own content.
#pragma once

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Interface.h"
#include "engine/canvas/InterfaceKeys.h"
#include "engine/canvas/Pointers.h"
#include "engine/canvas/Shape.h"
#include "engine/runtime/Program.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "tests/ContentFolder.h"
#include "tests/ProjectPath.h"

#include <gmock/gmock.h>

namespace Engine {

class Stage : public testing::Test {
protected:
    Stage() {
        RegisterInterface();
        Scenes::Current().Add("Test");
    }

    ProgramOptions Options() const {
        const std::filesystem::path root = ProjectPath(".");
        return {.contentFolders = {folder.Path(), root / "tests/engine/canvas/Content", root / "Assets"}};
    }

    // A canvas over the whole screen.
    SceneObject& MakeScreen(int order = 0) {
        SceneObject& object = Scenes::Current().Active().Root().AddChild("Screen");
        Canvas& canvas = object.Add<Canvas>();
        canvas.sortingOrder = order;
        canvas.Area().anchorMin = {0, 0}, canvas.Area().anchorMax = {1, 1};
        return object;
    }
    // Something to see and touch, by the place of its upper left corner.
    static Shape& Box(SceneObject& parent, const std::string& name, Rect place) {
        Shape& shape = parent.AddChild(name).Add<Shape>();
        shape.SetBox("card");
        shape.Area().Place(Axis::X, place.x, place.width);
        shape.Area().Place(Axis::Y, place.y, place.height);
        return shape;
    }
    // The objects of a record, as a template's file would hold it.
    SceneObject& Make(SceneObject& parent, const std::string& record) {
        const std::string name = "Record" + std::to_string(records++);
        folder.Write("Templates/" + name + ".json", record);
        return Template(name).Make(parent);
    }
    static Rect On(const SceneObject& object) { return object.Get<Rectangle>()->ScreenBounds(); }

    ContentFolder folder;
    Program program{Options()};

private:
    int records = 0;
};

} // namespace Engine
