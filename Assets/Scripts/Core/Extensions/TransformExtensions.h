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

// Upright, with the front along that way over the floor.
inline Engine::Quaternion LookAlong(Engine::Vector3 way) {
    return Engine::Quaternion::About({0, 1, 0}, std::atan2(way.x, way.z) / Engine::Radians);
}

} // namespace Core
