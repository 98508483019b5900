// A button with a price. It shows the price, can be pressed as long as the price can be paid, and trades when it is
// clicked:
//
//     "TradeButton": {"moneyLabel": "Price", "action": "PayIfAvailable", "money": {"$type": "Core.MoneyHard", ...}}
#pragma once

#include "Core/Trade/IMoney.h"
#include "engine/scene/Operations.h"

namespace Engine {
class Button;
class Scope;
} // namespace Engine
namespace Korvane::Localization {
class LocalizeText;
}

namespace Core {

class AdsController;
class TradeController;

class TradeButton : public Engine::Component {
public:
    enum class TradeAction {
        Pay = 0,            // can be pressed, and then fails, when the price can't be paid
        PayIfAvailable = 1, // can only be pressed when it can
        NotPay = 2,         // only tells when the price can't be paid
        Earn = 10,
    };

    Engine::Button* Button() const { return button.Get(); }
    // Its argument 0 is the price.
    Korvane::Localization::LocalizeText* MoneyLabel() const { return moneyLabel.Get(); }

    TradeAction Action() const { return action; }
    void SetAction(TradeAction newAction);
    // None: nothing to trade.
    const std::shared_ptr<IMoney>& Money() const { return money; }
    void SetMoney(std::shared_ptr<IMoney> price);
    // Whether its owner lets the player press it, and if not, why: the key of a text.
    bool IsInteractable() const { return isInteractable; }
    void SetInteractable(bool interactable, std::string reason = "");
    bool IsTradable() const;
    // The key of the text that says why it can't be pressed: what its owner says, or "tip_" and the balance that is
    // too low. Empty when it can be, and when nobody knows.
    std::string WhyNot() const;

    Engine::BoundEvent<Core::Money> MoneyChanged;
    // Told whenever a balance or the price has changed.
    Engine::BoundEvent<bool> OnTradableChanged;
    // After a click: the price, and whether it was traded.
    Engine::BoundEvent<Core::Money, bool> OnTraded;

    static void Describe(Engine::Description<TradeButton>& d);

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    void Trade();
    void Track(bool isTracked);
    void UpdateLabel();
    void UpdateInteractable();
    void UpdateTradable();

    Engine::Ref<Engine::Button> button; // unless given, the first one here or below
    Engine::Ref<Korvane::Localization::LocalizeText> moneyLabel;
    TradeAction action = TradeAction::Pay;
    std::shared_ptr<IMoney> money;
    bool restsAfterClick = true; // unless each of many quick taps is meant
    bool isInteractable = true;
    std::string reason; // why it isn't
    Engine::Scope* container = nullptr;
    TradeController* trade = nullptr;
    AdsController* ads = nullptr;
};

} // namespace Core
