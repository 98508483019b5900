#include "Core/UI/Layout/ContentSizeFitterSmoothed.h"

#include "engine/runtime/FrameLoop.h"
#include "packages/helpers/Utils/Const.h"

#include <cmath>

namespace Core {

using namespace Engine;

void ContentSizeFitterSmoothed::OnLateFrame() {
    if (fitsWidth)
        Approach(Axis::X);
    if (fitsHeight)
        Approach(Axis::Y);
}

void ContentSizeFitterSmoothed::Approach(Axis axis) {
    constexpr float Rate = 16; // a second
    Vector2 size = Area().Size();
    const float rest = Along(Area().WantedSize(), axis) - Along(size, axis);
    const float step = rest * std::min(float(FrameLoop::Current().Delta(Clock::Unscaled)) * Rate, 1.0f);
    Along(size, axis) += std::abs(step) < Korvane::Helpers::Const::GoldenInvSq ? rest : step;
    Area().SetSize(size);
}

void ContentSizeFitterSmoothed::Describe(Description<ContentSizeFitterSmoothed>& d) {
    d.Bases<InterfaceComponent>();
    d.Authored<&ContentSizeFitterSmoothed::fitsWidth, &ContentSizeFitterSmoothed::fitsHeight>();
}

} // namespace Core
