// Spreads its children along an ellipse that touches the group's edges. Angles are degrees clockwise from the top. The
// group's horizontal alignment says where within its part of the way each child stands.
#pragma once

#include "engine/canvas/LayoutGroup.h"
#include "packages/helpers/Ranges/Ranges.h"

namespace Core {

class RadialLayout : public Engine::LayoutGroup {
public:
    float Wants(Engine::Axis axis, Engine::Vector2 size, std::span<const Child> children) const override;
    void Arrange(Engine::Axis axis, Engine::Vector2 size, std::span<const Child> children) override;

    static void Describe(Engine::Description<RadialLayout>& d);

private:
    Korvane::Helpers::FloatRange angle{-180, 180};
};

} // namespace Core
