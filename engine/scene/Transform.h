// Where something stands within its parent or the world: scaled first, then turned, then moved.
#pragma once

#include "engine/runtime/Geometry.h"

namespace Engine {

struct Transform {
    Vector3 position;
    Quaternion rotation;
    Vector3 scale{1, 1, 1};

    // From its own axes outwards: a place, a difference of places, a direction that keeps its length.
    constexpr Vector3 Point(Vector3 p) const { return position + Vector(p); }
    constexpr Vector3 Vector(Vector3 v) const { return rotation * (scale * v); }
    constexpr Vector3 Direction(Vector3 d) const { return rotation * d; }
    // And back.
    constexpr Vector3 InversePoint(Vector3 p) const { return InverseVector(p - position); }
    constexpr Vector3 InverseVector(Vector3 v) const { return Shrink(rotation.Inverse() * v); }
    constexpr Vector3 InverseDirection(Vector3 d) const { return rotation.Inverse() * d; }

    // What stands in b's parent when b is this one's child. Uneven scales of turned children don't slant.
    constexpr Transform operator*(const Transform& b) const {
        return {Point(b.position), rotation * b.rotation, scale * b.scale};
    }
    // The transform within this one that stands where `world` stands.
    constexpr Transform Inverse(const Transform& world) const {
        return {InversePoint(world.position), rotation.Inverse() * world.rotation, Shrink(world.scale)};
    }
    constexpr bool operator==(const Transform&) const = default;

private:
    // What was scaled to nothing stays there.
    constexpr Vector3 Shrink(Vector3 v) const {
        return {scale.x != 0 ? v.x / scale.x : 0, scale.y != 0 ? v.y / scale.y : 0, scale.z != 0 ? v.z / scale.z : 0};
    }
};

} // namespace Engine
