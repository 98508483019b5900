// Everything that sounds goes through this program's one mixer. As long as nobody listens, no sound is even made.
#pragma once

#include "engine/device/Mixer.h"

#include <map>
#include <random>

namespace Engine {

class Sound;

class Audio {
public:
    Audio() = default;
    Audio(const Audio&) = delete;
    ~Audio();

    Engine::Mixer& Mixer() { return mixer; }

    // Opens the loudspeakers. Where there are none the game goes on silently.
    void Open();
    // For whoever takes the place of the loudspeakers and calls Mix.
    void Listen() { isHeard = true; }

    // At the pitch that is its turn. Gives 0 when there is no sound, or nobody to hear it.
    Engine::Mixer::Voice Play(const Sound* sound, Engine::Mixer::Playing how = {});

private:
    // How often a sound came again shortly after it had been played.
    struct Succession {
        double last = -1e9; // seconds
        size_t count = 0;
    };
    float PitchOf(const Sound& sound);

    Engine::Mixer mixer;
    unsigned device = 0;
    bool isHeard = false;
    std::map<const Sound*, Succession> successions;
    std::minstd_rand random;
};

} // namespace Engine
