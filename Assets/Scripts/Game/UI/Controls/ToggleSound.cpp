/*
 * Plays one of two sounds when the toggle changes; without a toggle on the object it listens to
 * nothing.
 */
#include "Game/UI/Controls/ToggleSound.h"

#include "Core/Audio/AudioController.h"
#include "engine/canvas/Toggle.h"

namespace Game::UI {

void ToggleSound::OnStart() {
    if (auto* const toggle = Object().Get<Engine::Toggle>())
        toggle->OnValueChanged.AddListener(this, &ToggleSound::PlaySound);
}

void ToggleSound::PlaySound(bool isOn) {
    // The controller may be absent, and then the toggle changes in silence.
    if (audioController)
        audioController->PlaySound(isOn ? onSound : offSound);
}

void ToggleSound::Describe(Engine::Description<ToggleSound>& d) {
    d.Bases<Component>();
    d.Authored<&ToggleSound::onSound, &ToggleSound::offSound>();
    d.Injected(&ToggleSound::audioController, false);
}

} // namespace Game::UI
