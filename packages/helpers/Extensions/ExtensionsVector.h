// Places, directions and colours with one part replaced, and steps between them.
#pragma once

#include "engine/runtime/Geometry.h"

namespace Korvane::Helpers {

using Engine::Color;
using Engine::Vector2;
using Engine::Vector3;

constexpr Vector2 SubX(Vector2 v, float x) {
    return {x, v.y};
}
constexpr Vector2 SubY(Vector2 v, float y) {
    return {v.x, y};
}
constexpr Vector3 SubZ(Vector2 v, float z) {
    return {v.x, v.y, z};
}
constexpr Vector3 SubX(Vector3 v, float x) {
    return {x, v.y, v.z};
}
constexpr Vector3 SubY(Vector3 v, float y) {
    return {v.x, y, v.z};
}
constexpr Vector3 SubZ(Vector3 v, float z) {
    return {v.x, v.y, z};
}
constexpr Color SubA(Color color, float a) {
    return {color.r, color.g, color.b, a};
}

// Each part by the other's; `b` may be a `Vector3Int`.
constexpr Vector3 Div(Vector3 a, Vector3 b) {
    return {a.x / b.x, a.y / b.y, a.z / b.z};
}

// The sum of the differences in each part.
float GetManhattanDistance(Vector2 a, Vector2 b);
float GetManhattanDistance(Vector3 a, Vector3 b);
float GetManhattanDistance(const Color& a, const Color& b);

// Turns and stretches a direction towards another by at most these steps.
Vector2 RotateTowards(Vector2 current, Vector2 target, float maxRadiansDelta, float maxMagnitudeDelta);

} // namespace Korvane::Helpers
