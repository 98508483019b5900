// Keeps the balance of one currency: nobody else changes it.
#pragma once

#include "Core/Trade/IMoney.h"
#include "Core/Trade/TradeReactionBuilder.h"

namespace Engine {
class EventBase;
}

namespace Core {

class ITrader {
public:
    virtual ~ITrader() = default;

    virtual std::string_view Currency() const = 0;
    // Raised when the balance changes, with whatever arguments. None when it never does.
    virtual Engine::EventBase* OnChanged() { return nullptr; }
    virtual bool CanPay(const Money& price) = 0;
    virtual void Earn(const Money& earning) = 0;
    // Pays if it can, and reports the outcome once: at once or later.
    virtual void Pay(const Money& price, const std::shared_ptr<TradeReactionBuilder>& outcome) = 0;
};

} // namespace Core
