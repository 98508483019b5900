/*
 * Picks random values from ranges and converts between a value and its part of the way from min to
 * max.
 */
#include "packages/helpers/Ranges/Ranges.h"

#include "engine/runtime/Class.h"
#include "engine/runtime/Random.h"
#include "packages/helpers/Utils/Const.h"

namespace Korvane::Helpers {

float FloatRange::GetRandom() const {
    return Engine::Random::Range(min, max);
}

float FloatRange::Lerp(float t) const {
    return LerpUnclamped(std::clamp(t, 0.0f, 1.0f));
}

float FloatRange::InverseLerp(float value) const {
    return std::clamp(InverseLerpUnclamped(value), 0.0f, 1.0f);
}

float FloatRange::InverseLerpUnclamped(float value) const {
    // A range without width would divide by zero. From 2 to 6, the value 8 gives 6 / 4 = 1.5,
    // which InverseLerp cuts to 1.
    return Magnitude() < Const::Tiny ? 0 : (value - min) / (max - min);
}

void FloatRange::Describe(Engine::Description<FloatRange>& d) {
    d.Both("min", &FloatRange::min);
    d.Both("max", &FloatRange::max);
}

int IntRange::GetRandom() const {
    // The engine's whole-number Range leaves out its upper end, so one is added to include max.
    return Engine::Random::Range(min, max + 1);
}

void IntRange::Describe(Engine::Description<IntRange>& d) {
    d.Both("min", &IntRange::min);
    d.Both("max", &IntRange::max);
}

} // namespace Korvane::Helpers
