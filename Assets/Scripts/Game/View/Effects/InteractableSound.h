// A sound that goes on while somebody is at work with the interactable on the same object: snoring, hammering. One
// hears it where one looks.
#pragma once

#include "engine/device/Mixer.h"
#include "engine/scene/Component.h"

namespace Engine {
class Sound;
}

namespace Game::View {

class IAction;

class InteractableSound final : public Engine::Component {
public:
    // "clips": each time one of them is heard.
    static void Describe(Engine::Description<InteractableSound>& d);

protected:
    void OnStart() override;
    void OnFrame() override;
    void OnDestroy() override { Play(false); }

private:
    void Play(bool isActive);
    float Loudness() const;

    std::vector<Engine::Sound*> clips;
    Engine::Mixer::Voice voice = 0;
};

} // namespace Game::View
