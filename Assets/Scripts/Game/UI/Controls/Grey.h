// What can't be had yet is shown in grey.
#pragma once

namespace Engine {
class SceneObject;
}

namespace Game::UI {

// The object with all that stands on it.
void ShowGrey(const Engine::SceneObject& object, bool isGrey);

} // namespace Game::UI
