// All buying and earning goes through here: it finds the trader of a currency, or makes one for a new currency.
#pragma once

#include "Core/Controller.h"
#include "Core/Trade/ITrader.h"
#include "Core/Trade/TradeInfo.h"
#include "engine/runtime/Event.h"

#include <map>

namespace Core {

class TradeSlot;

class TradeController : public Controller<TradeInfo, TradeSlot> {
public:
    TradeController(Engine::Scope& scope, TradeInfo& info, TradeSlot& slot);
    // Registers the authored traders and gives a new player the initial money.
    void Start();

    void Earn(const Money& earning);
    bool CanPay(const Money& price);
    // Attach the reactions to what it returns: mostly the outcome is known already.
    std::shared_ptr<TradeReactionBuilder> Pay(const Money& price);

    // A reaction stays with its currency, whichever trader serves it.
    void ListenChanged(std::string_view currency, const Engine::Callback<void()>& reaction);
    void ForgetChanged(std::string_view currency, const Engine::Callback<void()>& reaction);

    // Takes the place of a trader that was made on demand; throws std::invalid_argument when another one is registered.
    void RegisterTrader(std::shared_ptr<ITrader> trader);
    // Does nothing when the currency has another trader.
    void UnregisterTrader(const std::shared_ptr<ITrader>& trader);
    // Made when it is missing; none for a blank currency.
    ITrader* TryGetTrader(std::string_view currency);
    ITrader* TryGetTrader(const Money& price) { return price ? TryGetTrader(price->Currency()) : nullptr; }

private:
    struct Market : Engine::Trackable {
        std::shared_ptr<ITrader> trader;
        bool isRegistered = false;
        Engine::Event<> onChanged;

        void SetTrader(std::shared_ptr<ITrader> newTrader);
        void OnTraderChanged() { onChanged(); }
    };

    std::shared_ptr<ITrader> MakeTrader(std::string_view currency);
    void ResetMoney();

    Engine::Scope& scope;
    std::map<std::string, Market, std::less<>> markets;
};

} // namespace Core
