// Everything that sounds goes through this program's one mixer. Without loudspeakers sounds pass unheard, in their
// time.
#pragma once

#include "engine/device/Mixer.h"
#include "engine/runtime/Lifetime.h"

namespace Engine {

class Audio : public Trackable {
public:
    Audio();
    ~Audio() override;

    Engine::Mixer& Mixer() { return mixer; }

    // Opens the loudspeakers. Where there are none the game goes on silently.
    void Open();

private:
    void OnFrame();

    Engine::Mixer mixer;
    unsigned device = 0;
};

} // namespace Engine
