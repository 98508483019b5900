// Draws all that stands on an object as if it were stretched along the object's axes, and lifted. The object stays as
// it is, with its walls and places. Stretched to nothing, its lamps go out.
#pragma once

#include "engine/runtime/Geometry.h"

namespace Engine {
class SceneObject;
}

namespace Game::View {

void DrawStretched(const Engine::SceneObject& object, Engine::Vector3 stretch, float lift = 0);

} // namespace Game::View
