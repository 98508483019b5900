#include "Core/UI/Layout/RectTransformSafeAreaAdapter.h"

#include "engine/device/Screen.h"
#include "engine/runtime/Program.h"

namespace Core {

using namespace Engine;

void RectTransformSafeAreaAdapter::OnEnable() {
    Screen& screen = Program::Part<Screen>();
    screen.OnChanged.RemoveListeners(this);
    screen.OnChanged.AddListener(this, &RectTransformSafeAreaAdapter::Apply);
    Apply();
}

void RectTransformSafeAreaAdapter::Apply() {
    const Screen& screen = Program::Part<Screen>();
    const Vector2 size = screen.Size();
    const Vector2 min = screen.SafeArea().Min(), max = screen.SafeArea().Max();
    Rectangle& area = Area();
    if (left)
        area.anchorMin.x = min.x / size.x;
    if (right)
        area.anchorMax.x = max.x / size.x;
    if (top)
        area.anchorMin.y = min.y / size.y;
    if (bottom)
        area.anchorMax.y = max.y / size.y;
}

void RectTransformSafeAreaAdapter::Describe(Description<RectTransformSafeAreaAdapter>& d) {
    d.Bases<InterfaceComponent>();
    d.Authored<&RectTransformSafeAreaAdapter::left, &RectTransformSafeAreaAdapter::right,
               &RectTransformSafeAreaAdapter::bottom, &RectTransformSafeAreaAdapter::top>();
}

} // namespace Core
