#include "Game/UI/Boosts/GiftModal.h"
#include "Game/UI/Boosts/GiftUI.h"
#include "Game/UI/Boosts/IncomeMultiplierButton.h"
#include "Game/UI/Boosts/IncomeMultiplierModal.h"
#include "Game/UI/Boosts/IncomeMultiplierUI.h"

namespace Game::UI {

using Engine::Class;

void RegisterBoosts() {
    Class::Register<GiftOverlay, GiftViewElement, GiftUIOpener, GiftUI, GiftModal, IncomeMultiplierButton,
                    IncomeMultiplierModal, IncomeMultiplierUI>();
}

} // namespace Game::UI
