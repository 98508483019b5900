// Draws models side by side, for those who make them:
//
//     showcase out.png bed_royal guest/walk aunt/tea
//
// puts three models on a lawn, the last two moving with a clip.
#include "engine/canvas/InterfaceKeys.h"
#include "engine/render/Painter.h"
#include "engine/render/Picture.h"
#include "engine/runtime/Program.h"
#include "engine/scene/Camera.h"
#include "engine/scene/ModelLibrary.h"
#include "engine/scene/ModelView.h"
#include "engine/scene/Scene.h"

#include <cmath>
#include <iostream>

using namespace Engine;

namespace {

constexpr int Width = 1080;

// From left to right and from the back to the front, as far apart as the largest one needs. Gives how many metres that
// takes to both sides.
Vector2 Arrange(const std::vector<std::string>& names, SceneObject& root) {
    std::vector<ModelView*> views;
    float space = 1;
    for (const std::string& name : names) {
        const size_t slash = name.find('/');
        ModelView& view = root.AddChild(name).Add<ModelView>();
        view.SetModel(ModelNode::Using(name.substr(0, slash)));
        // Without a slash, npos makes substr take the whole name and no clip is set. A null clip
        // means that the name is unknown.
        if (slash != std::string::npos && !(view.clip = AnimationClip::FindNamed(name.substr(slash + 1))))
            throw std::runtime_error("There is no clip \"" + name.substr(slash + 1) + "\".");
        // Extents reach from the middle to one side, so 2.2 of them are the full width and a tenth
        // more. The largest model sets the spacing for all.
        const Vector3 half = view.GetBounds().extents;
        space = std::max({space, 2.2f * half.x, 2.2f * half.z, 1.5f * half.y});
        views.push_back(&view);
    }
    // Makes the grid wider than deep: 5 models give the root of 7.5, rounded up to 3 columns, and
    // (5 + 2) / 3 = 2 rows.
    const int columns = int(std::ceil(std::sqrt(float(views.size()) * 1.5f)));
    const int rows = (int(views.size()) + columns - 1) / columns;
    for (int i = 0; i < int(views.size()); ++i) {
        // Centres the grid on the origin: 3 columns stand at -1, 0 and 1 times the space, 2 rows
        // at -0.75 and 0.75 times, the first one farthest away.
        const float right = (float(i % columns) - float(columns - 1) / 2) * space;
        const float nearer = (float(i / columns) - float(rows - 1) / 2) * space * 1.5f;
        SceneObject& object = views[size_t(i)]->Object();
        object.SetPosition(CameraView::Right * right - CameraView::Away * nearer);
        object.SetRotation(Quaternion::Turn({0, 35, 0}));
    }
    return {space * float(columns), space * float(rows)};
}

void Run(const std::string& file, const std::vector<std::string>& names) {
    Program program({.contentFolders = {PROJECT_ROOT "/Assets"}, .width = Width, .height = Width});
    RegisterInterface();
    SceneObject& root = Scenes::Current().Add("Showcase").Root();
    const Vector2 room = Arrange(names, root);
    ModelNode lawn;
    const float width = 3 * std::max(room.x, room.y);
    lawn.box = Vector3{width, 0.2f, width};
    lawn.at = {0, -0.2f, 0};
    lawn.color = "grass";
    lawn.pattern = Pattern::Lawn;
    root.AddChild("Lawn").Add<ModelView>().SetModel(lawn);
    SceneObject& camera = root.AddChild("Camera");
    camera.SetPosition({0, 0.5f, 0});
    // Half of the longer side and a margin: 3 columns at a space of 1 give 1.8.
    camera.Add<Camera>().size = std::max(room.x, room.y) / 2 + 0.3f;
    // The loop has to run before the drawing: the picture is a single still and shows the pose
    // that a clip has reached by then.
    program.Loop().Run(0.5);

    // The context comes first, as the surface and the painter need it, and is destroyed after
    // them.
    const GlContext context = GlContext::Headless();
    const Surface surface(Width, Width);
    surface.Bind();
    Painter(context).Draw();
    // Drawn is told only a size, so the surface has to be the bound one, whatever the painter left
    // bound.
    surface.Bind();
    Picture::Drawn(Width, Width).WritePng(file);
}

} // namespace

int main(int count, char** arguments) {
    try {
        // The program's own name counts too, so 3 means a file and at least one model. With none,
        // Arrange would divide by zero columns.
        if (count < 3)
            throw std::invalid_argument("Use: showcase FILE.png MODEL[/CLIP] ...");
        Run(arguments[1], {arguments + 2, arguments + count});
    } catch (const std::exception& error) {
        std::cerr << error.what() << "\n";
        return 1;
    }
}
