#include "Game/UI/Boosts/IncomeMultiplierButton.h"

#include "Core/Modals/ModalsController.h"
#include "Game/Controller/Boosts/IncomeMultiplierController.h"
#include "Game/UI/Boosts/IncomeMultiplierModal.h"
#include "Game/UI/Shop/ShopModal.h"
#include "engine/canvas/Selectable.h"

namespace Game::UI {

void IncomeMultiplierButton::OnStart() {
    if (auto* const button = Object().Get<Engine::Button>())
        button->OnClick.AddListener(this, &IncomeMultiplierButton::Open);
}

void IncomeMultiplierButton::Open() {
    if (incomeMultiplier->IsActive())
        modals->Show<IncomeMultiplierModal>();
    else
        ShopModal::Open(*modals, Data::StoreCategory::Financial);
}

void IncomeMultiplierButton::Describe(Engine::Description<IncomeMultiplierButton>& d) {
    d.Bases<Component>();
    d.Injected(&IncomeMultiplierButton::modals, &IncomeMultiplierButton::incomeMultiplier);
}

} // namespace Game::UI
