#include "Game/UI/Messenger/GameMessengerUI.h"

#include "Core/Audio/AudioController.h"
#include "Core/Messenger/BroadcastMessenger.h"
#include "Game/Data/Messages/GameMessage.h"
#include "Game/UI/Messenger/GameMessageUI.h"

namespace Game::UI {

void GameMessengerUI::OnStart() {
    consumer->Listen({this, &GameMessengerUI::ShowMessage});
}

void GameMessengerUI::ShowMessage(const Data::GameMessage& message) {
    messagePrefab.Make(*messagesPlace).Get<GameMessageUI>()->Show(message);
    if (audioController)
        audioController->PlaySound(message.sound ? message.sound.get() : usualSound);
}

void GameMessengerUI::Describe(Engine::Description<GameMessengerUI>& d) {
    d.Bases<Component>();
    d.Authored<&GameMessengerUI::messagePrefab, &GameMessengerUI::messagesPlace, &GameMessengerUI::usualSound>();
    d.Injected(&GameMessengerUI::consumer);
    d.Injected(&GameMessengerUI::audioController, false);
}

} // namespace Game::UI
