/*
 * Implements the traders for plain, free and composite money. The simple one changes a balance in
 * the slot and reports at once. The complex one flattens a price into parts and sends each through
 * the controller, so that every part reaches the trader of its own currency, and a shared Payment
 * collects their results.
 */
#include "Core/Trade/Traders.h"

#include "Core/Trade/MoneyKinds.h"
#include "Core/Trade/TradeController.h"
#include "Core/Trade/TradeSlot.h"

#include <algorithm>
#include <cmath>

namespace Core {

Engine::EventBase* TraderSimple::OnChanged() {
    return &slot.GetMoney(currency).OnChanged;
}
bool TraderSimple::CanPay(const Money& price) {
    // A price equal to the balance can be paid; an amount that is no number compares false and
    // can't.
    return price->Currency() == currency && price->Amount() <= slot.GetMoney(currency).Value();
}
void TraderSimple::Earn(const Money& earning) {
    // A balance that is no number stays none.
    if (earning->Currency() != currency || std::isnan(earning->Amount()))
        return;
    auto& balance = slot.GetMoney(currency);
    balance.Set(balance.Value() + earning->Amount());
}
void TraderSimple::Pay(const Money& price, const std::shared_ptr<TradeReactionBuilder>& outcome) {
    const bool canPay = CanPay(price);
    if (canPay) {
        auto& balance = slot.GetMoney(currency);
        balance.Set(balance.Value() - price->Amount());
    }
    outcome->SetResult(canPay);
}

std::string_view TraderFree::Currency() const {
    return MoneyFree::CurrencyName;
}

// Down to the parts of parts.
static void AddParts(const Money& money, std::vector<Money>& parts) {
    // Null money fails the cast and is added as a null part, which TraderComplex::CanPay then
    // refuses.
    if (const auto* const complex = dynamic_cast<const MoneyComplex*>(money.get()))
        for (const auto& part : complex->Content())
            AddParts(part, parts);
    else
        parts.push_back(money);
}
static std::vector<Money> PartsOf(const Money& money) {
    std::vector<Money> parts;
    AddParts(money, parts);
    return parts;
}

// A price of several parts that is being paid.
struct TraderComplex::Payment {
    TradeController& trade;
    std::shared_ptr<TradeReactionBuilder> outcome;
    size_t remaining;
    std::vector<Money> paid;
    bool hasFailed = false;

    void OnPart(const Money& part, bool success) {
        if (success)
            paid.push_back(part);
        else
            hasFailed = true;
        // The end waits for every part, even after a failure. If the second of three fails, the
        // first and third are in paid by then, and both are earned back before the failure is
        // reported.
        if (--remaining > 0)
            return;
        if (hasFailed)
            for (const Money& given : paid)
                trade.Earn(given);
        outcome->SetResult(!hasFailed);
    }
};

std::string_view TraderComplex::Currency() const {
    return MoneyComplex::CurrencyName;
}

bool TraderComplex::CanPay(const Money& price) {
    if (price->Currency() != Currency())
        return false;
    // Parts that draw on the same balance are added up first: with 100 in it, two parts of 60
    // would each pass alone, but their sum of 120 doesn't. The sum is a clone, so the price itself
    // keeps its amount.
    std::map<std::string, std::shared_ptr<IMoney>> sums;
    for (const Money& part : PartsOf(price)) {
        if (!part)
            return false;
        std::shared_ptr<IMoney>& sum = sums[part->Balance()];
        if (!sum)
            sum = part->Clone();
        else if (part->Amount() != 0)
            sum->SetAmount(sum->Amount() + part->Amount());
    }
    return std::ranges::all_of(sums, [this](const auto& sum) { return trade.CanPay(sum.second); });
}

void TraderComplex::Earn(const Money& earning) {
    if (earning->Currency() == Currency())
        for (const Money& part : PartsOf(earning))
            trade.Earn(part);
}

void TraderComplex::Pay(const Money& price, const std::shared_ptr<TradeReactionBuilder>& outcome) {
    if (!CanPay(price))
        return outcome->SetResult(false);
    const std::vector<Money> parts = PartsOf(price);
    // Without parts nobody would ever call OnPart, and the outcome would stay open.
    if (parts.empty())
        return outcome->SetResult(true);
    // The count is complete before the first part is paid, because a trader may report at once.
    // The reactions share the payment and keep it alive until the last one has run.
    const auto payment = std::make_shared<Payment>(Payment{trade, outcome, parts.size(), {}});
    for (const Money& part : parts)
        trade.Pay(part)->OnResult({&trade, [payment, part](bool success) { payment->OnPart(part, success); }});
}

} // namespace Core
