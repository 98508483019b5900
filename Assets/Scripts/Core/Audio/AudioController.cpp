#include "Core/Audio/AudioController.h"

#include "engine/device/Audio.h"
#include "engine/runtime/Program.h"
#include "packages/helpers/Utils/Const.h"

namespace Core {

using namespace Engine;

void AudioController::OnStart() {
    const auto glide = [this] { UpdateMixer(Korvane::Helpers::Const::GoldenInv); };
    IsSoundEnabled.OnChanged.AddListener(this, glide);
    IsMusicEnabled.OnChanged.AddListener(this, glide);
    UpdateMixer(0);
    StartGlobalSounds().Forget();
}

// Music takes a while to be written down as waves: the first picture doesn't wait for that.
Task<> AudioController::StartGlobalSounds() {
    co_await NextFrame();
    for (const GlobalSound& sound : globalSounds)
        looping.push_back(Play(sound.clip, {.bus = sound.group, .volume = sound.initialVolume, .loop = true}));
}

void AudioController::OnDestroy() {
    for (const Mixer::Voice voice : looping)
        Program::Part<Audio>().Mixer().Stop(voice);
}

void AudioController::PlaySound(const Sound* clip) {
    Play(clip, {});
}

Mixer::Voice AudioController::Play(const Sound* clip, const Mixer::Playing& how) {
    return clip ? Program::Part<Audio>().Mixer().Play(clip->Samples(), how) : 0;
}

void AudioController::UpdateMixer(float seconds) {
    Mixer& mixer = Program::Part<Audio>().Mixer();
    mixer.SetVolume(Bus::Sound, IsSoundEnabled ? 1 : 0, seconds);
    mixer.SetVolume(Bus::Music, IsMusicEnabled ? 1 : 0, seconds);
}

void AudioController::GlobalSound::Describe(Description<GlobalSound>& d) {
    d.Authored<&GlobalSound::group, &GlobalSound::clip, &GlobalSound::initialVolume>();
}

void AudioController::Describe(Description<AudioController>& d) {
    d.Bases<Component>();
    d.Authored<&AudioController::globalSounds>();
}

} // namespace Core
