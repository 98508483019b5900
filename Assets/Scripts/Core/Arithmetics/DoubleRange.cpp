#include "Core/Arithmetics/DoubleRange.h"

#include "engine/runtime/Random.h"
#include "engine/runtime/ValueTypes.h"

#include <algorithm>

namespace Core {

double DoubleRange::GetRandom() const {
    return LerpUnclamped(Engine::Random::Value());
}

double DoubleRange::Lerp(float alpha) const {
    return alpha <= 0 ? min : alpha >= 1 ? max : LerpUnclamped(alpha);
}

DoubleRange DoubleRange::Union(const DoubleRange& other) const {
    return {std::min(min, other.min), std::max(max, other.max)};
}

void DoubleRange::Describe(Engine::Description<DoubleRange>& d) {
    d.Both("min", &DoubleRange::min);
    d.Both("max", &DoubleRange::max);
}

} // namespace Core
