// The sounds of the toggle on the same object.
#pragma once

#include "engine/scene/Component.h"

namespace Core {
class AudioController;
}
namespace Engine {
class Sound;
}

namespace Game::UI {

class ToggleSound : public Engine::Component {
public:
    void PlaySound(bool isOn);

    static void Describe(Engine::Description<ToggleSound>& d);

protected:
    void OnStart() override;

private:
    Engine::Sound *onSound = nullptr, *offSound = nullptr;
    Core::AudioController* audioController = nullptr;
};

} // namespace Game::UI
