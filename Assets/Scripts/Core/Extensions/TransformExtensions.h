// Places and boxes in the scene.
#pragma once

#include "engine/scene/Transform.h"

namespace Core {

// The box along the world's axes around a box that stands within something turned, scaled and moved.
Engine::Bounds TransformBounds(const Engine::Transform& localSpace, const Engine::Bounds& localBounds);

// The place on the floor.
constexpr Engine::Vector2 GetXZ(Engine::Vector3 src) {
    return {src.x, src.z};
}

} // namespace Core
