// A sound that goes on while somebody is at work with the first interactable on the same object, or uses the module
// around it: hammering, splashing. One hears it where one looks.
#pragma once

#include "engine/device/Mixer.h"
#include "engine/scene/Component.h"

namespace Engine {
class Sound;
}

namespace Game::View {

class IInteractable;

class InteractableSound final : public Engine::Component {
public:
    // "clips": each time one of them is heard.
    static void Describe(Engine::Description<InteractableSound>& d);

protected:
    void OnStart() override;
    void OnFrame() override;
    void OnDestroy() override;

private:
    void Play();
    float Loudness() const;

    std::vector<Engine::Sound*> clips;
    IInteractable* interactable = nullptr;
    Engine::Mixer::Voice voice = 0;
};

} // namespace Game::View
