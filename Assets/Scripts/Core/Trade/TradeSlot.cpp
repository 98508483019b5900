/*
 * Holds the saved balances and the two flags that say which initial money was given. A reset
 * clears flags by priority and leaves the balances to customMoneyReset if that is set.
 */
#include "Core/Trade/TradeSlot.h"

#include <algorithm>

namespace Core {

using Korvane::Persistence::DataPriority;

// Also true when no currency was ever touched.
bool TradeSlot::IsInitial() const {
    return std::ranges::all_of(money, [](const auto& entry) { return entry.second->Value() == 0; });
}

void TradeSlot::Reset(DataPriority priority) {
    if (customMoneyReset)
        customMoneyReset(*this, priority);
    else if (priority >= DataPriority::App)
        // Not removed: whoever shows a balance goes on listening to it.
        for (const auto& [currency, balance] : money.Value())
            balance->Set(0);
    // With the flag cleared, the next TradeController::Start gives this money again.
    if (priority >= DataPriority::App)
        appMoneyGiven.Set(false);
    if (priority >= DataPriority::User)
        userMoneyGiven.Set(false);
}

void TradeSlot::Describe(Engine::Description<TradeSlot>& d) {
    d.Bases<Slot>();
    d.Saved("$", &TradeSlot::money);
    d.Saved("AppMoneyGiven", &TradeSlot::appMoneyGiven);
    d.Saved("UserMoneyGiven", &TradeSlot::userMoneyGiven);
}

} // namespace Core
