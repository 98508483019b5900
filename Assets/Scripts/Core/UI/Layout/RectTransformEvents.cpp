#include "Core/UI/Layout/RectTransformEvents.h"

namespace Core {

void RectTransformEvents::Describe(Engine::Description<RectTransformEvents>& d) {
    d.Bases<InterfaceComponent>();
    d.Authored("onDimensionsChange", &RectTransformEvents::OnDimensionsChange);
}

} // namespace Core
