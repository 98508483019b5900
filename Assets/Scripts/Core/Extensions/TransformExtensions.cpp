#include "Core/Extensions/TransformExtensions.h"

namespace Core {

using Engine::Vector3;

Engine::Bounds TransformBounds(const Engine::Transform& localSpace, const Engine::Bounds& localBounds) {
    const auto reach = [&](Vector3 edge) {
        const Vector3 v = localSpace.Vector(edge);
        return Vector3{std::abs(v.x), std::abs(v.y), std::abs(v.z)};
    };
    const Vector3 extents = localBounds.extents;
    return {localSpace.Point(localBounds.center),
            reach({extents.x, 0, 0}) + reach({0, extents.y, 0}) + reach({0, 0, extents.z})};
}

} // namespace Core
