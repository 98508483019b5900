/*
 * Switches the bank screen and the gift controller off in the constructor and on again in the
 * destructor, whatever state they were in before.
 */
#include "Game/UI/Tutorial/Undisturbed.h"

#include "Game/Controller/Boosts/GiftController.h"
#include "Game/UI/Bank/BankUI.h"

namespace Game::UI::Tutorial {

Undisturbed::Undisturbed(BankUI& bankUI, Controller::GiftController& gift) : bankUI(&bankUI), gift(&gift) {
    SetDisturbed(false);
}

Undisturbed::~Undisturbed() {
    SetDisturbed(true);
}

void Undisturbed::SetDisturbed(bool isDisturbed) const {
    if (bankUI)
        bankUI->SetEnabled(isDisturbed);
    if (gift)
        gift->Activate(isDisturbed);
}

} // namespace Game::UI::Tutorial
