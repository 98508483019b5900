#include "Core/UI/Layout/WorldAnchor.h"

#include "engine/canvas/Interface.h"
#include "engine/device/Screen.h"
#include "engine/runtime/Program.h"
#include "engine/scene/Camera.h"
#include "engine/scene/Scene.h"

namespace Core {

using namespace Engine;

void WorldAnchor::SetAnchor(SceneObject* newAnchor) {
    anchor = newAnchor;
    SetEnabled(newAnchor);
}

void WorldAnchor::OnLateFrame() {
    if (!camera)
        camera = Scenes::Current().FindFirst<Camera>();
    if (!anchor || !camera) {
        SetEnabled(false);
        return;
    }
    const Vector2 place = camera->View(Program::Part<Screen>().Size()).ToScreen(anchor->World().Point(anchorOffset));
    const Rectangle* const parent = Area().Parent();
    Area().SetScreenPosition(place + (parent ? parent->ToScreen().Direction(canvasOffset)
                                             : canvasOffset * Interface::Current().PixelsPerUnit()));
}

void WorldAnchor::Describe(Description<WorldAnchor>& d) {
    d.Bases<InterfaceComponent>();
    d.Authored<&WorldAnchor::anchor, &WorldAnchor::anchorOffset, &WorldAnchor::canvasOffset>();
}

} // namespace Core
