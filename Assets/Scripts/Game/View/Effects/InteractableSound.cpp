#include "Game/View/Effects/InteractableSound.h"

#include "Game/View/Interactions/IInteractable.h"
#include "engine/device/Audio.h"
#include "engine/device/Sound.h"
#include "engine/runtime/Program.h"
#include "engine/scene/Camera.h"
#include "engine/scene/Scene.h"

#include <algorithm>

namespace Game::View {

void InteractableSound::OnStart() {
    if (auto* const interactable = Object().Get<IInteractable>())
        interactable->OnActionStarted.AddListener(
            this, [this](IAction* action) { action->isActive.OnChanged.AddListener(this, &InteractableSound::Play); });
}

void InteractableSound::Play(bool isActive) {
    auto& audio = Engine::Program::Part<Engine::Audio>();
    audio.Mixer().Stop(voice);
    voice = isActive ? audio.Play(clip, {.volume = Loudness(), .loop = true}) : 0;
}

void InteractableSound::OnFrame() {
    if (voice != 0)
        Engine::Program::Part<Engine::Audio>().Mixer().SetVolume(voice, Loudness());
}

// From the middle of the picture on it fades, and from far above one hears none of it.
float InteractableSound::Loudness() const {
    constexpr float TwoRooms = 10.8f, Near = 12, Far = 16; // metres; half the height of the picture
    const auto* const camera = Engine::Scenes::Current().FindFirst<Engine::Camera>();
    if (!camera)
        return 1;
    const Engine::Vector3 way = Object().Position() - camera->Object().Position();
    const float across = Engine::Dot(way, Engine::CameraView::Right), up = Engine::Dot(way, Engine::CameraView::Up);
    const float distance = std::sqrt(across * across + up * up);
    return std::clamp(1 - distance / TwoRooms, 0.0f, 1.0f) *
           std::clamp((Far - camera->size) / (Far - Near), 0.0f, 1.0f);
}

void InteractableSound::Describe(Engine::Description<InteractableSound>& d) {
    d.Bases<Component>();
    d.Authored<&InteractableSound::clip>();
}

} // namespace Game::View
