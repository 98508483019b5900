/*
 * Rewrites the price on a trade button with the savings of the active bonuses taken off. Each new
 * price from the button is kept in full as `price`, and the reduced one is computed from that and
 * set on the button.
 */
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
    // This is our own reduced price coming back. Taken for a full one, it would be reduced again:
    // 100 less a tenth is 90, and then 81.
    if (money && money == lowered)
        return;
    price = money;
    UpdatePrice();
}

void PriceBonusUI::UpdatePrice() {
    const double saving = Saving();
    if (!price || saving == 0)
        return;
    // Savings add up: 0.1 and 0.2 leave 0.7 of the price. Above 1 in all, the price stops at zero
    // instead of turning negative.
    lowered = price->Multiply(std::max(0.0, 1 - saving));
    button->SetMoney(lowered);
}

double PriceBonusUI::Saving() const {
    double saving = 0;
    for (const Data::Bonus* const bonus : targetBonuses)
        if (bonuses->IsActive(*bonus))
            saving += SavingOf(*bonus);
    return saving;
}

double UpgradePriceBonusUI::SavingOf(const Data::Bonus& bonus) const {
    const auto* const found = dynamic_cast<const Data::UpgradePriceBonus*>(&bonus);
    return found ? found->Rate() : 0;
}
// These say by how much the price changes.
double ConstructionPriceBonusUI::SavingOf(const Data::Bonus& bonus) const {
    const auto* const found = dynamic_cast<const Data::ConstructionPriceBonus*>(&bonus);
    // An effect of -0.2 is a saving of 0.2; one above zero raises the price.
    return found ? -found->Effect().value : 0;
}
double StaffPriceBonusUI::SavingOf(const Data::Bonus& bonus) const {
    const auto* const found = dynamic_cast<const Data::StaffPriceBonus*>(&bonus);
    return found ? -found->Effect().value : 0;
}

void PriceBonusUI::Describe(Engine::Description<PriceBonusUI>& d) {
    d.Bases<Component>();
    d.Authored<&PriceBonusUI::targetBonuses>();
    d.Injected(&PriceBonusUI::bonuses);
}

} // namespace Game::UI
