// Lets something on the interface jump once, as who is glad does.
#pragma once

namespace Engine {
class SceneObject;
}

namespace Game::UI {

void Hop(Engine::SceneObject& object, float scale = 1.25f, double seconds = 0.38);

} // namespace Game::UI
