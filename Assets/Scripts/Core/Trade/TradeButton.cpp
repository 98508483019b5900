#include "Core/Trade/TradeButton.h"

#include "Core/Ads/AdsController.h"
#include "Core/Trade/MoneyKinds.h"
#include "Core/Trade/TradeController.h"
#include "engine/canvas/Selectable.h"
#include "engine/runtime/Scope.h"
#include "packages/localization/LocalizeText.h"

namespace Core {

void TradeButton::OnCreate() {
    if (!button)
        button = Object().GetInChildren<Engine::Button>(true);
    if (!button)
        return;
    button->restsAfterClick = restsAfterClick;
    button->OnClick.AddListener(this, &TradeButton::Trade);
}

void TradeButton::OnStart() {
    SetMoney(money);
    if (ads) // a price of a video reads differently for those who needn't watch it
        ads->IsRewardedVideoBypass().OnChanged.AddListener(this, &TradeButton::UpdateLabel);
}

void TradeButton::SetAction(TradeAction newAction) {
    action = newAction;
    UpdateInteractable();
}

void TradeButton::SetInteractable(bool interactable, std::string newReason) {
    isInteractable = interactable;
    reason = std::move(newReason);
    UpdateInteractable();
}

bool TradeButton::IsTradable() const {
    return money && (action == TradeAction::Earn || trade->CanPay(money));
}

std::string TradeButton::WhyNot() const {
    if (!isInteractable)
        return reason;
    if (!money || IsTradable())
        return "";
    const IMoney* missing = money.get();
    if (const auto* const complex = dynamic_cast<const MoneyComplex*>(missing))
        for (const auto& part : complex->Content())
            if (!trade->CanPay(part))
                missing = part.get();
    return "tip_" + missing->Balance();
}

void TradeButton::SetMoney(std::shared_ptr<IMoney> price) {
    Track(false);
    money = std::move(price);
    if (money)
        money->Inject(*container);
    Track(true);
    UpdateLabel();
    UpdateTradable();
    MoneyChanged(money);
}

void TradeButton::UpdateLabel() {
    if (moneyLabel)
        moneyLabel->SetArgument(0, money ? money->Formatted() : "");
}

void TradeButton::Track(bool isTracked) {
    if (!money)
        return;
    const auto track = [&](const IMoney& each) {
        const Engine::Callback<void()> reaction(this, &TradeButton::UpdateTradable);
        if (isTracked)
            trade->ListenChanged(each.Currency(), reaction);
        else
            trade->ForgetChanged(each.Currency(), reaction);
    };
    if (const auto* const complex = dynamic_cast<const MoneyComplex*>(money.get()))
        for (const auto& part : complex->Content())
            track(*part);
    else
        track(*money);
}

void TradeButton::UpdateInteractable() {
    if (button)
        button->SetInteractable(isInteractable && (action != TradeAction::PayIfAvailable || IsTradable()));
}

void TradeButton::UpdateTradable() {
    UpdateInteractable();
    OnTradableChanged(IsTradable());
}

void TradeButton::Trade() {
    const Core::Money price = money;
    switch (action) {
    case TradeAction::Pay:
    case TradeAction::PayIfAvailable:
        trade->Pay(price)->OnResult({this, [this, price](bool success) { OnTraded(price, success); }});
        break;
    case TradeAction::NotPay:
        if (!trade->CanPay(price))
            OnTraded(price, false);
        break;
    case TradeAction::Earn:
        trade->Earn(price);
        OnTraded(price, true);
        break;
    }
}

void TradeButton::Describe(Engine::Description<TradeButton>& d) {
    d.Bases<Component>();
    d.Authored<&TradeButton::button, &TradeButton::moneyLabel, &TradeButton::action, &TradeButton::money,
               &TradeButton::restsAfterClick>();
    d.Authored("onMoneyChanged", &TradeButton::MoneyChanged);
    d.Authored("onTradableChanged", &TradeButton::OnTradableChanged);
    d.Authored("onTraded", &TradeButton::OnTraded);
    d.Injected(&TradeButton::container, &TradeButton::trade);
    d.Injected(&TradeButton::ads, false);
}

} // namespace Core
