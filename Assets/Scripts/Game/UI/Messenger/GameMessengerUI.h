// Shows what the location has to tell as toasts, the newest one last.
#pragma once

#include "engine/scene/References.h"
#include "engine/scene/Template.h"

namespace Core {
class AudioController;
template <class TMessage>
class IMessageReceiver;
} // namespace Core
namespace Engine {
class Sound;
}
namespace Game::Data {
class GameMessage;
}

namespace Game::UI {

class GameMessengerUI : public Engine::Component {
public:
    void ShowMessage(const Data::GameMessage& message);

    static void Describe(Engine::Description<GameMessengerUI>& d);

protected:
    void OnStart() override;

private:
    Engine::Template messagePrefab; // has a GameMessageUI
    Engine::Ref<Engine::SceneObject> messagesPlace;
    Engine::Sound* usualSound = nullptr; // of messages that have none of their own
    Core::IMessageReceiver<Data::GameMessage>* consumer = nullptr;
    Core::AudioController* audioController = nullptr;
};

} // namespace Game::UI
