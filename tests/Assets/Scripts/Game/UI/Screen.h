// The game's screens without a display and without a game behind them: every window can be opened, seen and tapped.
#pragma once

#include "Core/Input/InputController.h"
#include "Core/Modals/ModalsController.h"
#include "Game/Data/StyleInfo.h"
#include "Game/UI/RegisterClasses.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Pointers.h"
#include "engine/device/Input.h"
#include "engine/scene/Scene.h"
#include "tests/ContentFolder.h"
#include "tests/ProjectPath.h"

#include <gmock/gmock.h>

namespace Game::UI {

class ScreenTest : public testing::Test {
protected:
    ScreenTest() {
        UI::RegisterClasses();
        Engine::Scenes::Current().Add("Test");
        scope.Instance(*Engine::Assets::Load<Data::StyleInfo>("Infos/StyleInfo"));
    }
    // Shows the windows of a ModalsInfo.
    void Open(const std::string& modalsInfo) {
        content.Write("Resources/Modals.json", modalsInfo);
        scope.Instance(*Engine::Assets::Load<Core::ModalsInfo>("Modals"));
        scope.EntryPoint<Core::InputController>();
        scope.EntryPoint<Core::ModalsController>();
        scope.Start();
        Wait(0.5);
    }
    Engine::ProgramOptions Options() const {
        auto options = content.Options();
        options.contentFolders.push_back(ProjectPath("Assets"));
        return options;
    }

    Core::ModalsController& Modals() { return scope.Get<Core::ModalsController>(); }
    std::string Top() { return Modals().StackTop() ? Modals().StackTop()->Object().name : ""; }
    void Wait(double seconds) { program.Loop().Run(seconds); }
    void PressBack() {
        Engine::Program::Part<Engine::Input>().Press(Engine::Key::Back);
        Wait(0.5);
    }
    // Taps the middle of something in the topmost window.
    void Tap(const std::string& path) {
        const Engine::SceneObject* const object = Modals().StackTop()->Object().Find(path);
        ASSERT_TRUE(object) << path;
        const Engine::Vector2 place = object->Get<Engine::Rectangle>()->ScreenBounds().Center();
        Engine::Pointers::Current().Down(0, place);
        Wait(0.05);
        Engine::Pointers::Current().Up(0, place);
        Wait(0.5);
    }

    ContentFolder content;
    Engine::Program program{Options()};
    Engine::Scope scope;
};

} // namespace Game::UI
