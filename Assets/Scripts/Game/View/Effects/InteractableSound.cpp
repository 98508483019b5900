#include "Game/View/Effects/InteractableSound.h"

#include "Game/View/Effects/Loudness.h"
#include "Game/View/Interactions/IInteractable.h"
#include "engine/device/Audio.h"
#include "engine/device/Sound.h"
#include "engine/runtime/Program.h"
#include "packages/helpers/Extensions/ExtensionsList.h"

namespace Game::View {

void InteractableSound::OnStart() {
    if (auto* const interactable = Object().Get<IInteractable>())
        interactable->OnActionStarted.AddListener(
            this, [this](IAction* action) { action->isActive.OnChanged.AddListener(this, &InteractableSound::Play); });
}

void InteractableSound::Play(bool isActive) {
    auto& audio = Engine::Program::Part<Engine::Audio>();
    audio.Mixer().Stop(voice);
    voice = isActive && !clips.empty()
                ? audio.Play(Korvane::Helpers::GetRandom(clips), {.volume = Loudness(), .loop = true})
                : 0;
}

void InteractableSound::OnFrame() {
    if (voice != 0)
        Engine::Program::Part<Engine::Audio>().Mixer().SetVolume(voice, Loudness());
}

float InteractableSound::Loudness() const {
    return LoudnessAt(Object().Position());
}

void InteractableSound::Describe(Engine::Description<InteractableSound>& d) {
    d.Bases<Component>();
    d.Authored<&InteractableSound::clips>();
}

} // namespace Game::View
