#include "Game/UI/Messenger/GameMessageUI.h"
#include "Game/UI/Messenger/GameMessengerUI.h"

namespace Game::UI {

using Engine::Class;

void RegisterMessenger() {
    Class::Register<GameMessengerUI, GameMessageUI>();
}

} // namespace Game::UI
