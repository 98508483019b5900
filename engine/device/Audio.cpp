#include "engine/device/Audio.h"

#include "engine/runtime/FrameLoop.h"
#include "engine/runtime/Log.h"

#include <SDL.h>

namespace Engine {

Audio::Audio() {
    FrameLoop::Current().On(Phase::Update).AddListener(this, &Audio::OnFrame);
}

Audio::~Audio() {
    if (device == 0)
        return;
    SDL_CloseAudioDevice(device);
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void Audio::Open() {
    if (device != 0 || SDL_InitSubSystem(SDL_INIT_AUDIO) != 0)
        return;
    SDL_AudioSpec wanted{};
    wanted.freq = Engine::Mixer::Rate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 1024;
    wanted.userdata = &mixer;
    wanted.callback = [](void* mixer, Uint8* output, int bytes) {
        static_cast<Engine::Mixer*>(mixer)->Mix(reinterpret_cast<float*>(output), size_t(bytes) / sizeof(float) / 2);
    };
    device = SDL_OpenAudioDevice(nullptr, false, &wanted, nullptr, 0);
    if (device == 0) {
        Log::Info(std::string("Playing without sound: ") + SDL_GetError());
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        return;
    }
    SDL_PauseAudioDevice(device, false);
}

void Audio::OnFrame() {
    if (device == 0)
        mixer.Advance(size_t(FrameLoop::Current().Delta(Clock::Unscaled) * Engine::Mixer::Rate));
}

} // namespace Engine
