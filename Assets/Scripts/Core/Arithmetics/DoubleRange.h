// A range of doubles with both ends included, for the limits of parameters.
#pragma once

#include "packages/helpers/Ranges/Ranges.h"

namespace Core {

struct DoubleRange : Korvane::Helpers::Range<double> {
    using Range::Range;

    double GetRandom() const;
    // The value at that part of the way from min to max.
    double Lerp(float alpha) const;
    double LerpUnclamped(float alpha) const { return min + (max - min) * double(alpha); }
    // The smallest range around both.
    DoubleRange Union(const DoubleRange& other) const;

    // Files may give the two ends in any order.
    void Validate() { *this = DoubleRange(min, max); }

    static void Describe(Engine::Description<DoubleRange>& d);
};

} // namespace Core
