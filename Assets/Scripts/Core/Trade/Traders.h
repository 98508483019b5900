// The traders of the money that every game has.
#pragma once

#include "Core/Trade/ITrader.h"

namespace Core {

class TradeController;
class TradeSlot;

// Keeps its balance in the saved game.
class TraderSimple final : public ITrader {
public:
    TraderSimple(std::string_view currency, TradeSlot& slot) : currency(currency), slot(slot) {}

    std::string_view Currency() const override { return currency; }
    Engine::EventBase* OnChanged() override;
    bool CanPay(const Money& price) override;
    void Earn(const Money& earning) override;
    void Pay(const Money& price, const std::shared_ptr<TradeReactionBuilder>& outcome) override;

private:
    std::string currency;
    TradeSlot& slot;
};

class TraderFree final : public ITrader {
public:
    std::string_view Currency() const override;
    bool CanPay(const Money&) override { return true; }
    void Earn(const Money&) override {}
    void Pay(const Money&, const std::shared_ptr<TradeReactionBuilder>& outcome) override { outcome->SetResult(true); }
};

// Pays all parts of a price or none: when one part fails, the others are given back.
class TraderComplex final : public ITrader {
public:
    explicit TraderComplex(TradeController& trade) : trade(trade) {}

    std::string_view Currency() const override;
    bool CanPay(const Money& price) override;
    void Earn(const Money& earning) override;
    void Pay(const Money& price, const std::shared_ptr<TradeReactionBuilder>& outcome) override;

private:
    struct Payment;
    TradeController& trade;
};

} // namespace Core
