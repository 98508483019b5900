#include "Game/UI/Modals/ModalSound.h"

#include "Core/Audio/AudioController.h"
#include "Core/Modals/CanvasModal.h"

namespace Game::UI {

void ModalSound::OnStart() {
    PlayOpenSound();
    if (auto* const modal = Object().Get<Core::CanvasModal>())
        modal->OnHidden.AddListener(this, &ModalSound::PlayCloseSound);
}

void ModalSound::PlayOpenSound() {
    if (audioController)
        audioController->PlaySound(openSound);
}

void ModalSound::PlayCloseSound() {
    if (audioController)
        audioController->PlaySound(closeSound);
}

void ModalSound::Describe(Engine::Description<ModalSound>& d) {
    d.Bases<Component>();
    d.Authored<&ModalSound::openSound, &ModalSound::closeSound>();
    d.Injected(&ModalSound::audioController, false);
}

} // namespace Game::UI
