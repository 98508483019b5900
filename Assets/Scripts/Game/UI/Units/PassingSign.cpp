#include "Game/UI/Units/PassingSign.h"

#include "Game/UI/Units/UnitOverlay.h"
#include "Game/UI/Units/UnitOverlayElement.h"

namespace Game::UI {

UnitOverlayElement& PassingSign::Show(UnitOverlay& overlay, const Engine::Template& sign, Engine::Scope& scope) {
    Remove(overlay);
    element = sign.Make(overlay.Object(), &scope).Get<UnitOverlayElement>();
    element->IsVisible().Set(true);
    overlay.UpdateElementsCount();
    return *element;
}

void PassingSign::Remove(UnitOverlay& overlay) {
    if (!element)
        return;
    element->Object().Destroy();
    element = nullptr;
    overlay.UpdateElementsCount();
}

} // namespace Game::UI
