// Where something is in the space around it: its three axes, stretched or slanted as need be, and its place.
#pragma once

#include "engine/runtime/Geometry.h"

namespace Engine {

struct Matrix {
    Vector3 x{1, 0, 0}, y{0, 1, 0}, z{0, 0, 1}, at;

    static Matrix Place(Vector3 at, Quaternion turn = {}, Vector3 scale = {1, 1, 1}) {
        return {turn * Vector3{scale.x, 0, 0}, turn * Vector3{0, scale.y, 0}, turn * Vector3{0, 0, scale.z}, at};
    }
    constexpr Vector3 Direction(Vector3 v) const { return x * v.x + y * v.y + z * v.z; }
    constexpr Vector3 Point(Vector3 p) const { return Direction(p) + at; }
    constexpr Matrix operator*(const Matrix& b) const {
        return {Direction(b.x), Direction(b.y), Direction(b.z), Point(b.at)};
    }
    // The smallest box along the axes around what becomes of the given one.
    Bounds Around(const Bounds& box) const {
        const auto reach = [&](float Vector3::*axis) {
            return std::abs(x.*axis) * box.extents.x + std::abs(y.*axis) * box.extents.y +
                   std::abs(z.*axis) * box.extents.z;
        };
        return {Point(box.center), {reach(&Vector3::x), reach(&Vector3::y), reach(&Vector3::z)}};
    }
    // Turns the normals of a surface as this turns the surface; their lengths change.
    constexpr Matrix ForNormals() const { return {Cross(y, z), Cross(z, x), Cross(x, y), {}}; }
    constexpr bool operator==(const Matrix&) const = default;
};

} // namespace Engine
