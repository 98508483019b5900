#include "Core/UI/RectGeometry.h"

#include <algorithm>

namespace Core {

using namespace Engine;

RectGeometry RectGeometry::Of(const Rectangle& rectangle) {
    return {rectangle.anchorMin, rectangle.anchorMax, rectangle.OffsetMin(), rectangle.OffsetMax()};
}

void RectGeometry::Apply(Rectangle& target) const {
    target.anchorMin = anchorMin;
    target.anchorMax = anchorMax;
    target.SetOffsets(offsetMin, offsetMax);
}

void RectGeometry::SetAnchorX(Korvane::Helpers::FloatRange anchors) {
    anchorMin.x = anchors.min;
    anchorMax.x = anchors.max;
}

void RectGeometry::SetAnchorY(Korvane::Helpers::FloatRange anchors) {
    anchorMin.y = anchors.min;
    anchorMax.y = anchors.max;
}

void RectGeometry::SetInvariantAnchorMin(Vector2 anchor, Vector2 parentSize) {
    offsetMin += parentSize * (anchorMin - anchor);
    anchorMin = anchor;
}

void RectGeometry::SetInvariantAnchorMax(Vector2 anchor, Vector2 parentSize) {
    offsetMax += parentSize * (anchorMax - anchor);
    anchorMax = anchor;
}

float RectGeometry::SqrDistance(const RectGeometry& other, Vector2 parentSize) const {
    const Vector2 low = parentSize * (anchorMin - other.anchorMin) + offsetMin - other.offsetMin;
    const Vector2 high = parentSize * (anchorMax - other.anchorMax) + offsetMax - other.offsetMax;
    return Dot(low, low) + Dot(high, high);
}

void RectGeometry::Clamp(RectGeometry min, RectGeometry max, Vector2 parentSize) {
    for (RectGeometry* const limit : {&min, &max}) {
        limit->SetInvariantAnchorMin(anchorMin, parentSize);
        limit->SetInvariantAnchorMax(anchorMax, parentSize);
    }
    // The lower limit wins where the limits are the wrong way round.
    const auto clamp = [](Vector2& value, Vector2 low, Vector2 high) {
        value = {value.x < low.x ? low.x : std::min(value.x, high.x),
                 value.y < low.y ? low.y : std::min(value.y, high.y)};
    };
    clamp(offsetMin, min.offsetMin, max.offsetMin);
    clamp(offsetMax, min.offsetMax, max.offsetMax);
}

RectGeometry RectGeometry::LerpUnclamped(const RectGeometry& source, const RectGeometry& target, float t) {
    return {Mix(source.anchorMin, target.anchorMin, t), Mix(source.anchorMax, target.anchorMax, t),
            Mix(source.offsetMin, target.offsetMin, t), Mix(source.offsetMax, target.offsetMax, t)};
}

RectGeometry RectGeometry::Lerp(const RectGeometry& source, const RectGeometry& target, float t) {
    return LerpUnclamped(source, target, std::clamp(t, 0.0f, 1.0f));
}

void RectGeometry::Describe(Description<RectGeometry>& d) {
    d.Both("anchorMin", &RectGeometry::anchorMin);
    d.Both("anchorMax", &RectGeometry::anchorMax);
    d.Both("offsetMin", &RectGeometry::offsetMin);
    d.Both("offsetMax", &RectGeometry::offsetMax);
}

Tween DOGeometry(Rectangle& rectangle, const RectGeometry& target, double seconds) {
    return Tween::Run(&rectangle, seconds, [&rectangle, source = RectGeometry::Of(rectangle), target](float t) {
        RectGeometry::LerpUnclamped(source, target, t).Apply(rectangle);
    });
}

} // namespace Core
