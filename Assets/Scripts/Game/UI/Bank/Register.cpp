#include "Game/UI/Bank/BankButton.h"
#include "Game/UI/Bank/BankModal.h"
#include "Game/UI/Bank/BankUI.h"

namespace Game::UI {

using Engine::Class;

void RegisterBank() {
    Class::Register<BankModal, BankUI, BankButton>();
}

} // namespace Game::UI
