#include "Game/UI/Units/UnitOverlayElement.h"

namespace Game::UI {

void UnitOverlayElement::Describe(Engine::Description<UnitOverlayElement>& d) {
    d.Bases<Component>();
    d.Authored<&UnitOverlayElement::isVisible>();
}

} // namespace Game::UI
