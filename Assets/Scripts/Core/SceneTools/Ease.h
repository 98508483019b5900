// Curves from 0 to 1 for movements, and limits that are approached softly.
#pragma once

#include <cmath>
#include <numbers>

namespace Core::Ease {

inline float EaseIn(float p) {
    return p * p;
}
inline float EaseOut(float p) {
    return -p * (p - 2);
}
inline float EaseInOut(float p) {
    return p < 0.5f ? 2 * p * p : 4 * p - 2 * p * p - 1;
}
inline float BackOut(float t, float force) {
    return force * t * t * t + (force + 2) * t - (2 * force + 1) * t * t;
}
inline float ElasticOut(float t, float period, float fade) {
    return std::exp(-fade * t) * std::sin((t - period / 4) * 2 * std::numbers::pi_v<float> / period) + 1;
}
// Rises towards 1 and passes farValue at farT.
inline float SaturateAtInfinity(float t, float farT, float farValue) {
    const float k = farT * (1 - farValue) / farValue;
    return 1 - k / (k + t);
}
// The value asked for up to the limit; what goes beyond counts only by its logarithm.
inline double SmoothLimitFast(double requested, double limit) {
    return requested < limit ? requested : limit + std::log(requested + 1 - limit);
}
// The same, with growth that slows down in proportion to the limit.
inline double SmoothLimitSlow(double requested, double limit) {
    return requested < limit ? requested : limit * (1 + std::log(requested / limit));
}

} // namespace Core::Ease
