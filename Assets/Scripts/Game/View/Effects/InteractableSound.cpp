#include "Game/View/Effects/InteractableSound.h"

#include "Game/View/Effects/Loudness.h"
#include "Game/View/Modules/UsableModule.h"
#include "engine/device/Audio.h"
#include "engine/device/Sound.h"
#include "engine/runtime/Program.h"
#include "packages/helpers/Extensions/ExtensionsList.h"

#include <algorithm>

namespace Game::View {

void InteractableSound::OnStart() {
    interactable = Object().Get<IInteractable>();
    if (!interactable)
        interactable = Object().GetInParents<UsableModule>();
    if (interactable)
        interactable->OnActionStarted.AddListener(
            this, [this](IAction* action) { action->isActive.OnChanged.AddListener(this, &InteractableSound::Play); });
}

void InteractableSound::Play() {
    const bool isHeard =
        std::ranges::any_of(interactable->Actions(), [](const auto& action) { return action->isActive.Value(); });
    auto& audio = Engine::Program::Part<Engine::Audio>();
    if (!isHeard)
        audio.Mixer().Stop(std::exchange(voice, 0));
    else if (voice == 0 && !clips.empty())
        voice = audio.Play(Korvane::Helpers::GetRandom(clips), {.volume = Loudness(), .loop = true});
}

void InteractableSound::OnDestroy() {
    Engine::Program::Part<Engine::Audio>().Mixer().Stop(voice);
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
