#include "Core/UI/Layout/RadialLayout.h"

#include <cmath>

namespace Core {

using namespace Engine;

// The children take the room that there is.
float RadialLayout::Wants(Axis, Vector2, std::span<const Child>) const {
    return 0;
}

void RadialLayout::Arrange(Axis axis, Vector2 size, std::span<const Child> children) {
    const float phase = float(Area().horizontal) / 2, half = Along(size, axis) / 2;
    for (size_t i = 0; i < children.size(); i++) {
        const float degrees = angle.LerpUnclamped((phase + float(i)) / float(children.size()));
        const float side = axis == Axis::X ? std::sin(degrees * Radians) : -std::cos(degrees * Radians);
        const float length = children[i].wants;
        children[i].rectangle->Place(axis, half + side * (half - length / 2) - length / 2, length);
    }
}

void RadialLayout::Describe(Description<RadialLayout>& d) {
    d.Bases<LayoutGroup>();
    d.Authored<&RadialLayout::angle>();
}

} // namespace Core
