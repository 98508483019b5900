#include "Game/UI/Units/Portrait.h"

#include "engine/canvas/Rectangle.h"
#include "engine/scene/Template.h"

namespace Game::UI {

void ShowPortrait(const Engine::Template& portrait, Engine::Rectangle& place) {
    Engine::SceneObject& face = portrait.Make(place.Object());
    const float scale = place.preferred.x / face.Get<Engine::Rectangle>()->preferred.x;
    face.SetLocalScale({scale, scale, 1});
}

} // namespace Game::UI
