/*
 * Keeps one market per currency: the trader that serves it now, and the event that tells listeners
 * of its changes. Earning and paying find the market by the currency of the money, make a trader
 * if it has none, and leave the rest to that trader. Start registers the configured traders and
 * then hands out the initial money along the same path. Listeners belong to the market, so they
 * outlast a change of traders.
 */
#include "Core/Trade/TradeController.h"

#include "Core/Trade/MoneyKinds.h"
#include "Core/Trade/TradeSlot.h"
#include "Core/Trade/Traders.h"
#include "engine/runtime/Format.h"
#include "engine/runtime/Log.h"
#include "engine/runtime/Scope.h"
#include "engine/runtime/Words.h"

#include <algorithm>

namespace Core {

void TradeInfo::Describe(Engine::Description<TradeInfo>& d) {
    d.Bases<Asset>();
    d.Authored<&TradeInfo::customTraders, &TradeInfo::initialAppMoney, &TradeInfo::initialUserMoney>();
}

// Leaves the old trader's event before the assignment, which may release that trader. A trader
// whose OnChanged is null is simply not listened to.
void TradeController::Market::SetTrader(std::shared_ptr<ITrader> newTrader) {
    if (Engine::EventBase* const left = trader ? trader->OnChanged() : nullptr)
        left->RemoveBaseListener(this, &Market::OnTraderChanged);
    trader = std::move(newTrader);
    if (Engine::EventBase* const entered = trader ? trader->OnChanged() : nullptr)
        entered->AddBaseListener(this, &Market::OnTraderChanged);
}

TradeController::TradeController(Engine::Scope& scope, TradeInfo& info, TradeSlot& slot)
    : Controller(info, slot), scope(scope) {}

void TradeController::Start() {
    // Each trader has its own try, so one whose currency is taken is logged and the others still
    // register. This must come before the initial money, or a configured currency would be earned
    // through a trader made on demand.
    for (const auto& trader : Info().customTraders)
        try {
            scope.Inject(*trader);
            RegisterTrader(trader);
        } catch (const std::exception& failure) {
            Engine::Log::Exception(failure, "A trader of the configuration isn't available");
        }
    // Nobody has less than nothing, whatever a save says.
    for (const auto& [currency, balance] : Slot().money.Value())
        balance->Set(std::max(balance->Value(), 0.0));
    const auto give = [this](auto& isGiven, const auto& initialMoney) {
        if (isGiven)
            return;
        isGiven.Set(true);
        for (const auto& money : initialMoney)
            Earn(money);
    };
    give(Slot().appMoneyGiven, Info().initialAppMoney);
    give(Slot().userMoneyGiven, Info().initialUserMoney);
    if (!Info().initialUserMoney.empty())
        Slot().customMoneyReset = {this, &TradeController::ResetMoney};
}

// The player keeps what every player gets.
void TradeController::ResetMoney() {
    // If initialUserMoney names only "gold", 500 gold stay 500 and every other balance becomes 0.
    for (const auto& [currency, balance] : Slot().money.Value())
        if (std::ranges::none_of(Info().initialUserMoney,
                                 [&](const auto& initial) { return initial->Currency() == currency; }))
            balance->Set(0);
}

static std::string NameOf(const Money& money) {
    return money ? Engine::Class::NameOf(typeid(*money)) : "";
}

void TradeController::Earn(const Money& earning) {
    if (ITrader* const trader = TryGetTrader(earning))
        trader->Earn(earning);
    else
        Error(Engine::Format("Earn {0} is not available", NameOf(earning)));
}

bool TradeController::CanPay(const Money& price) {
    ITrader* const trader = TryGetTrader(price);
    return trader && trader->CanPay(price);
}

// The trader may report before this returns or later. Without a trader the outcome has failed
// already, and reactions attached afterwards still run.
std::shared_ptr<TradeReactionBuilder> TradeController::Pay(const Money& price) {
    const auto outcome = std::make_shared<TradeReactionBuilder>();
    if (ITrader* const trader = TryGetTrader(price))
        trader->Pay(price, outcome);
    else {
        Error(Engine::Format("Pay {0} is not available", NameOf(price)));
        outcome->SetResult(false);
    }
    return outcome;
}

void TradeController::ListenChanged(std::string_view currency, const Engine::Callback<void()>& reaction) {
    // Called for its side effect: it creates the market of a new currency, so the find below can't
    // miss. For a blank currency the reaction is dropped.
    if (TryGetTrader(currency))
        markets.find(currency)->second.onChanged.AddListener(reaction);
}

void TradeController::ForgetChanged(std::string_view currency, const Engine::Callback<void()>& reaction) {
    if (const auto market = markets.find(currency); market != markets.end())
        market->second.onChanged.RemoveListener(reaction);
}

void TradeController::RegisterTrader(std::shared_ptr<ITrader> trader) {
    Market& market = markets[std::string(trader->Currency())];
    // A trader made on demand leaves isRegistered false and can be replaced. The throw comes
    // before the market's trader is touched.
    if (market.isRegistered)
        throw std::invalid_argument("The currency '" + std::string(trader->Currency()) + "' has a trader already.");
    market.SetTrader(std::move(trader));
    market.isRegistered = true;
    // The new trader may hold another balance, so listeners have to read it again.
    market.onChanged();
}

void TradeController::UnregisterTrader(const std::shared_ptr<ITrader>& trader) {
    const auto market = markets.find(trader->Currency());
    if (market == markets.end() || market->second.trader != trader)
        return;
    // The market stays with its listeners, and the next TryGetTrader makes a trader on demand for
    // it.
    market->second.SetTrader(nullptr);
    market->second.isRegistered = false;
}

ITrader* TradeController::TryGetTrader(std::string_view currency) {
    if (Engine::IsBlank(currency))
        return nullptr;
    auto found = markets.find(currency);
    // A std::map never moves its entries. That matters, as a market gives its own address to the
    // trader's event.
    if (found == markets.end())
        found = markets.try_emplace(std::string(currency)).first;
    Market& market = found->second;
    if (!market.trader)
        market.SetTrader(MakeTrader(currency));
    return market.trader.get();
}

std::shared_ptr<ITrader> TradeController::MakeTrader(std::string_view currency) {
    if (currency == MoneyFree::CurrencyName)
        return std::make_shared<TraderFree>();
    if (currency == MoneyComplex::CurrencyName)
        return std::make_shared<TraderComplex>(*this);
    return std::make_shared<TraderSimple>(currency, Slot());
}

} // namespace Core
