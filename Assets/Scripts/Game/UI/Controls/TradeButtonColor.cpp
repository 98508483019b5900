/*
 * Chooses a style colour from the button's currency and from whether it can be traded, and hands
 * it to ButtonColor. Changes of either lead to UpdateColor, which reads both anew from the button.
 */
#include "Game/UI/Controls/TradeButtonColor.h"

#include "Core/Trade/MoneyAds.h"
#include "Core/Trade/MoneyKinds.h"
#include "Core/Trade/TradeButton.h"
#include "Game/UI/Controls/ButtonColor.h"

namespace Game::UI {

void TradeButtonColor::OnStart() {
    auto* const tradeButton = Object().Get<Core::TradeButton>();
    // UpdateColor uses both components without a check, so it is only hooked up when both are
    // there.
    if (!tradeButton || !Object().Get<ButtonColor>())
        return;
    tradeButton->MoneyChanged.AddListener(this, &TradeButtonColor::UpdateColor);
    tradeButton->OnTradableChanged.AddListener(this, &TradeButtonColor::UpdateColor);
    UpdateColor();
}

void TradeButtonColor::UpdateColor() {
    const auto& tradeButton = *Object().Get<Core::TradeButton>();
    const std::string_view currency = tradeButton.Money() ? tradeButton.Money()->Currency() : "";
    // Not being tradable outranks the currency: a button priced in hard money still gets
    // `nonPayable` then. Any currency but the two named here ends as `soft`.
    const std::string& color = !tradeButton.IsTradable()                   ? nonPayable
                               : currency == Core::MoneyHard::CurrencyName ? hard
                               : currency == Core::MoneyAds::CurrencyName  ? ads
                                                                           : soft;
    if (!color.empty())
        Object().Get<ButtonColor>()->SetInteractable(color);
}

void TradeButtonColor::Describe(Engine::Description<TradeButtonColor>& d) {
    d.Bases<Component>();
    d.Authored<&TradeButtonColor::soft, &TradeButtonColor::hard, &TradeButtonColor::ads,
               &TradeButtonColor::nonPayable>();
}

} // namespace Game::UI
