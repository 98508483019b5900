#include "Core/Audio/SoundBehaviour.h"

#include "Core/Audio/AudioController.h"
#include "packages/helpers/Extensions/ExtensionsList.h"

namespace Core {

void SoundBehaviour::PlayOneOf(const std::vector<Engine::Sound*>& clips) {
    if (audio)
        audio->PlaySound(Korvane::Helpers::GetRandom(clips));
}

void SoundBehaviour::Describe(Engine::Description<SoundBehaviour>& d) {
    d.Bases<Component>();
    d.Authored<&SoundBehaviour::enableClips, &SoundBehaviour::disableClips>();
    d.Injected(&SoundBehaviour::audio, false);
}

} // namespace Core
