/*
 * Measures distances part by part, alpha included for colours, and moves a direction towards
 * another by changing its angle and its length separately.
 */
#include "packages/helpers/Extensions/ExtensionsVector.h"

#include "packages/helpers/Utils/Const.h"

namespace Korvane::Helpers {

float GetManhattanDistance(Vector2 a, Vector2 b) {
    return std::abs(a.x - b.x) + std::abs(a.y - b.y);
}

float GetManhattanDistance(Vector3 a, Vector3 b) {
    return std::abs(a.x - b.x) + std::abs(a.y - b.y) + std::abs(a.z - b.z);
}

float GetManhattanDistance(const Color& a, const Color& b) {
    return std::abs(a.r - b.r) + std::abs(a.g - b.g) + std::abs(a.b - b.b) + std::abs(a.a - b.a);
}

Vector2 RotateTowards(Vector2 current, Vector2 target, float maxRadiansDelta, float maxMagnitudeDelta) {
    const auto step = [](float difference, float most) { return std::max(-most, std::min(most, difference)); };
    const float angle = std::atan2(current.y, current.x);
    // The difference of two angles can exceed half a circle, so it is brought back to the shorter
    // way round: from 170 to -170 degrees it is -340, which becomes a turn of 20.
    float turn = std::atan2(target.y, target.x) - angle;
    if (turn < -Engine::Pi)
        turn += Const::PiDouble;
    else if (turn > Engine::Pi)
        turn -= Const::PiDouble;
    const float length = current.Length() + step(target.Length() - current.Length(), maxMagnitudeDelta);
    const float direction = angle + step(turn, maxRadiansDelta);
    return {length * std::cos(direction), length * std::sin(direction)};
}

} // namespace Korvane::Helpers
