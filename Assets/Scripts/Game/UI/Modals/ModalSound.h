// The sounds with which a window comes and goes.
#pragma once

#include "engine/scene/Component.h"

namespace Core {
class AudioController;
}
namespace Engine {
class Sound;
}

namespace Game::UI {

class ModalSound : public Engine::Component {
public:
    void PlayOpenSound();
    void PlayCloseSound();

    static void Describe(Engine::Description<ModalSound>& d);

protected:
    void OnStart() override;

private:
    Engine::Sound *openSound = nullptr, *closeSound = nullptr;
    Core::AudioController* audioController = nullptr;
};

} // namespace Game::UI
