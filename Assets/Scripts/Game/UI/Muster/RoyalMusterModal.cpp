#include "Game/UI/Muster/RoyalMusterModal.h"

#include "Game/UI/Muster/MusterModal.h"

namespace Game::UI {

void RoyalMusterModal::Describe(Engine::Description<RoyalMusterModal>& d) {
    d.Bases<Component>();
    d.Authored("musterButton", &RoyalMusterModal::button);
    d.Authored("panel", &RoyalMusterModal::panel);
    d.Injected(&RoyalMusterModal::modalController);
}

} // namespace Game::UI
