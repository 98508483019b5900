#include "Core/Trade/MoneyIndicator.h"

#include "Core/Trade/TradeController.h"
#include "Core/Trade/TradeSlot.h"
#include "engine/canvas/Text.h"

namespace Core {

void MoneyIndicator::OnStart() {
    if (!money)
        return;
    Show(0);
    trade->Slot().money.WatchItems(this, &MoneyIndicator::Follow);
}

void MoneyIndicator::Follow(const std::string& currency, const std::shared_ptr<Balance>& balance) {
    if (currency != money->Currency())
        return;
    balance->OnChanged.AddListener(this, [this](double amount) {
        Show(amount);
        OnAmountChanged(amount);
    });
    Show(*balance);
}

void MoneyIndicator::Show(double amount) {
    money->SetAmount(amount);
    Say(moneyText, money->Formatted());
}

void MoneyIndicator::Describe(Engine::Description<MoneyIndicator>& d) {
    d.Bases<Component>();
    d.Authored<&MoneyIndicator::moneyText, &MoneyIndicator::money>();
    d.Injected(&MoneyIndicator::trade);
}

} // namespace Core
