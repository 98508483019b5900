// The player's balances, one for each currency that was ever touched.
#pragma once

#include "packages/helpers/Reactive/ReactiveDictionary.h"
#include "packages/persistence/Slot.h"

namespace Core {

class TradeSlot : public Korvane::Persistence::Slot, public Korvane::Persistence::IResettable {
public:
    using Balance = Korvane::Helpers::ReactiveValue<double>;

    using Balances = Korvane::Helpers::ReactiveDictionary<std::string, Balance>;

    Balances money;
    Korvane::Helpers::ReactiveValue<bool> appMoneyGiven, userMoneyGiven;
    // Takes the place of emptying all balances in a reset, whatever its priority.
    Engine::Callback<void(TradeSlot&, Korvane::Persistence::DataPriority)> customMoneyReset;

    Balance& GetMoney(const std::string& currency) { return *money.GetOrAdd(currency); }

    bool IsInitial() const override;
    void Reset(Korvane::Persistence::DataPriority priority) override;

    static void Describe(Engine::Description<TradeSlot>& d);
};

} // namespace Core
