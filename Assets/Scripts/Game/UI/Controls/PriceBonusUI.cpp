#include "Game/UI/Controls/PriceBonusUI.h"

#include "Core/Trade/TradeButton.h"
#include "Game/Controller/Bonuses/BonusesController.h"
#include "Game/Data/Bonuses/BonusKinds.h"

#include <algorithm>

namespace Game::UI {

void PriceBonusUI::OnStart() {
    button = Object().Get<Core::TradeButton>();
    button->MoneyChanged.AddListener(this, &PriceBonusUI::OnMoneyChanged, button->Money());
    bonuses->OnActivated.AddListener(this, &PriceBonusUI::UpdatePrice);
}

void PriceBonusUI::OnMoneyChanged(const Core::Money& money) {
    if (money && money == lowered)
        return;
    price = money;
    UpdatePrice();
}

void PriceBonusUI::UpdatePrice() {
    const double saving = Saving();
    if (!price || saving == 0)
        return;
    lowered = price->Multiply(std::max(0.0, 1 - saving));
    button->SetMoney(lowered);
}

double UpgradePriceBonusUI::Saving() const {
    double saving = 0;
    for (const auto* const bonus : bonuses->Get<Data::UpgradePriceBonus>())
        saving += bonus->Rate();
    return saving;
}

// These say by how much the price changes.
template <class TBonus>
static double SavingOf(const Controller::BonusesController& bonuses) {
    double saving = 0;
    for (const auto* const bonus : bonuses.Get<TBonus>())
        saving -= bonus->Effect().value;
    return saving;
}
double ConstructionPriceBonusUI::Saving() const {
    return SavingOf<Data::ConstructionPriceBonus>(*bonuses);
}
double StaffPriceBonusUI::Saving() const {
    return SavingOf<Data::StaffPriceBonus>(*bonuses);
}

void PriceBonusUI::Describe(Engine::Description<PriceBonusUI>& d) {
    d.Bases<Component>();
    d.Injected(&PriceBonusUI::bonuses);
}

} // namespace Game::UI
