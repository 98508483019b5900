// Ranges with both ends included, as content files give them: {"min": 2, "max": 5}.
#pragma once

#include <utility>

namespace Engine {
template <class T>
class Description;
}

namespace Korvane::Helpers {

template <class T>
struct Range {
    T min = 0, max = 0;

    Range() = default;
    // The two ends in any order.
    Range(T a, T b) : min(a < b ? a : b), max(a < b ? b : a) {}

    T Magnitude() const { return max < min ? min - max : max - min; }
    T Clamp(T value) const { return value < min ? min : value > max ? max : value; }
    bool Contains(T value) const { return min <= value && value <= max; }
    bool operator==(const Range&) const = default;
};

struct FloatRange : Range<float> {
    using Range::Range;
    float GetRandom() const;

    // The value at that part of the way from min to max, and the part of the way that a value stands for.
    float Lerp(float t) const;
    float LerpUnclamped(float t) const { return min + t * (max - min); }
    float InverseLerp(float value) const;
    // 0 in a range without width.
    float InverseLerpUnclamped(float value) const;

    static void Describe(Engine::Description<FloatRange>& d);
};

struct IntRange : Range<int> {
    using Range::Range;
    int GetRandom() const;

    static void Describe(Engine::Description<IntRange>& d);
};

} // namespace Korvane::Helpers
