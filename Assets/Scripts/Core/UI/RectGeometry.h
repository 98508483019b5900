// Where a rectangle stands within its parent, as a value: to be compared, mixed and glided between.
#pragma once

#include "engine/canvas/Rectangle.h"
#include "engine/scene/Tween.h"
#include "packages/helpers/Ranges/Ranges.h"

namespace Core {

struct RectGeometry {
    // By default it fills its parent.
    Engine::Vector2 anchorMin{0, 0}, anchorMax{1, 1}, offsetMin, offsetMax;

    static RectGeometry Of(const Engine::Rectangle& rectangle);
    void Apply(Engine::Rectangle& target) const;

    // Both anchors along one axis.
    Korvane::Helpers::FloatRange AnchorX() const { return {anchorMin.x, anchorMax.x}; }
    Korvane::Helpers::FloatRange AnchorY() const { return {anchorMin.y, anchorMax.y}; }
    void SetAnchorX(Korvane::Helpers::FloatRange anchors);
    void SetAnchorY(Korvane::Helpers::FloatRange anchors);

    // Moves an anchor and leaves the corner where it is, in a parent of that size.
    void SetInvariantAnchorMin(Engine::Vector2 anchor, Engine::Vector2 parentSize);
    void SetInvariantAnchorMax(Engine::Vector2 anchor, Engine::Vector2 parentSize);
    // How far the two corners are from those of the other, squared and added up.
    float SqrDistance(const RectGeometry& other, Engine::Vector2 parentSize) const;
    // Moves the corners to where they are between those of two others.
    void Clamp(RectGeometry min, RectGeometry max, Engine::Vector2 parentSize);

    static RectGeometry LerpUnclamped(const RectGeometry& source, const RectGeometry& target, float t);
    static RectGeometry Lerp(const RectGeometry& source, const RectGeometry& target, float t);

    bool operator==(const RectGeometry&) const = default;
    static void Describe(Engine::Description<RectGeometry>& d);
};

// Glides the rectangle from where it is now to another place.
Engine::Tween DOGeometry(Engine::Rectangle& rectangle, const RectGeometry& target, double seconds);

} // namespace Core
