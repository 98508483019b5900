#include "Game/UI/Tutorial/AreaModal.h"

#include "Core/Modals/CanvasModal.h"
#include "engine/canvas/Rectangle.h"

namespace Game::UI::Tutorial {

using Engine::Vector2;

AreaModal& AreaModal::SetArea(Vector2 normalizedSize, Vector2 normalizedPosition, Vector2 normalizedAnchor) {
    const Vector2 lower = normalizedPosition - normalizedSize * normalizedAnchor;
    const Vector2 upper = lower + normalizedSize;
    // Rectangles count from the upper edge.
    area->anchorMin = {lower.x, 1 - upper.y};
    area->anchorMax = {upper.x, 1 - lower.y};
    area->SetOffsets({}, {});
    return *this;
}

void AreaModal::Tap() {
    tapCount++;
    OnTap();
}

void AreaModal::Dispose() {
    modal->Hide();
}

void AreaModal::Describe(Engine::Description<AreaModal>& d) {
    d.Bases<Component>();
    d.Authored<&AreaModal::area>();
    d.Injected(&AreaModal::modal);
}

} // namespace Game::UI::Tutorial
