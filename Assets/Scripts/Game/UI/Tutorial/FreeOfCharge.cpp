#include "Game/UI/Tutorial/FreeOfCharge.h"

#include "Core/Trade/MoneyKinds.h"
#include "Core/Trade/TradeButton.h"

namespace Game::UI::Tutorial {

FreeOfCharge::FreeOfCharge(Core::TradeButton& button) : button(&button), price(button.Money()) {
    button.MoneyChanged.AddListener(this, &FreeOfCharge::KeepFree);
    KeepFree();
}

void FreeOfCharge::KeepFree() {
    if (dynamic_cast<const Core::MoneyFree*>(button->Money().get()))
        return;
    price = button->Money();
    button->SetMoney(std::make_shared<Core::MoneyFree>());
}

FreeOfCharge::~FreeOfCharge() {
    if (!button)
        return;
    button->MoneyChanged.RemoveListeners(this);
    button->SetMoney(price);
}

} // namespace Game::UI::Tutorial
