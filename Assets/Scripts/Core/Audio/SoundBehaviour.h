// Plays one of its sounds when its object is switched on, and one when it is switched off.
#pragma once

#include "engine/scene/Component.h"

#include <vector>

namespace Engine {
class Sound;
}

namespace Core {

class AudioController;

class SoundBehaviour : public Engine::Component {
public:
    static void Describe(Engine::Description<SoundBehaviour>& d);

protected:
    void OnEnable() override { PlayOneOf(enableClips); }
    void OnDisable() override { PlayOneOf(disableClips); }

private:
    void PlayOneOf(const std::vector<Engine::Sound*>& clips);

    std::vector<Engine::Sound*> enableClips, disableClips;
    AudioController* audio = nullptr;
};

} // namespace Core
