#include "Game/View/Effects/InteractableSound.h"

#include "Game/View/Interactions/IInteractable.h"
#include "engine/device/Audio.h"
#include "engine/device/Sound.h"
#include "engine/runtime/Program.h"

namespace Game::View {

void InteractableSound::OnStart() {
    if (auto* const interactable = Object().Get<IInteractable>())
        interactable->OnActionStarted.AddListener(
            this, [this](IAction* action) { action->isActive.OnChanged.AddListener(this, &InteractableSound::Play); });
}

void InteractableSound::Play(bool isActive) {
    Engine::Mixer& mixer = Engine::Program::Part<Engine::Audio>().Mixer();
    mixer.Stop(voice);
    if (isActive && clip)
        voice = mixer.Play(clip->Samples(), {.loop = true});
}

void InteractableSound::Describe(Engine::Description<InteractableSound>& d) {
    d.Bases<Component>();
    d.Authored<&InteractableSound::clip>();
}

} // namespace Game::View
