#include "Core/UI/Layout/ObscureRect.h"

#include "engine/device/Screen.h"
#include "engine/runtime/Program.h"
#include "engine/scene/Camera.h"
#include "engine/scene/Scene.h"

namespace Core {

using namespace Engine;

void ObscureRect::OnEnable() {
    camera = Scenes::Current().FindFirst<Camera>();
    if (!camera) {
        SetEnabled(false);
        return;
    }
    initialViewport = camera->viewport;
    Area().OnResize.AddListener(this, &ObscureRect::Apply);
    Apply();
}

void ObscureRect::OnDisable() {
    Area().OnResize.RemoveListeners(this);
    if (camera)
        camera->viewport = initialViewport;
}

void ObscureRect::Apply() {
    if (!camera)
        return;
    const Vector2 size = Area().Size();
    const Rect covered = Area().ToScreen().Bounds(
        {-offset.left, -offset.top, size.x + offset.left + offset.right, size.y + offset.top + offset.bottom});
    camera->viewport = initialViewport;
    const Rect whole = camera->Picture(Program::Part<Screen>().Size());
    Vector2 low = whole.Min(), high = whole.Max();
    if (left)
        low.x = std::max(low.x, covered.Max().x);
    if (top)
        low.y = std::max(low.y, covered.Max().y);
    if (right)
        high.x = std::min(high.x, covered.x);
    if (bottom)
        high.y = std::min(high.y, covered.y);
    camera->viewport = {low.x, low.y, high.x - low.x, high.y - low.y};
}

void ObscureRect::Describe(Description<ObscureRect>& d) {
    d.Bases<InterfaceComponent>();
    d.Authored<&ObscureRect::offset, &ObscureRect::left, &ObscureRect::right, &ObscureRect::bottom,
               &ObscureRect::top>();
}

} // namespace Core
