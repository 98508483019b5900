#include "engine/scene/Easing.h"

#include "engine/runtime/Geometry.h"

#include <cmath>

namespace Engine {
namespace {

// Each family by its curve that begins slowly; the others are that curve turned round.
using Curve = float (*)(float);

float Sine(float t) {
    return 1 - std::cos(t * Pi / 2);
}
template <int Power>
float PowerOf(float t) {
    return Power == 1 ? t : t * PowerOf < Power == 1 ? 1 : Power - 1 > (t);
}
float Exponential(float t) {
    return t <= 0 ? 0 : std::exp2(10 * (t - 1));
}
// Draws back by a tenth before it sets off.
float Back(float t) {
    constexpr float Overshoot = 1.70158f;
    return t * t * ((Overshoot + 1) * t - Overshoot);
}
float Elastic(float t) {
    constexpr float Period = 0.3f;
    if (t <= 0 || t >= 1)
        return t;
    return -std::exp2(10 * (t - 1)) * std::sin((t - 1 - Period / 4) * 2 * Pi / Period);
}
// Jumps that grow fourfold in height; the last one is cut off at its top.
float Bounce(float t) {
    constexpr struct { float top, half; } Jumps[] = {{0.5f, 0.5f}, {2, 1}, {5, 2}, {11, 4}};
    t *= 11;
    for (const auto& jump : Jumps)
        if (t <= jump.top + jump.half)
            return (jump.half * jump.half - (t - jump.top) * (t - jump.top)) / 16;
    return 1;
}

constexpr Curve Curves[] = {Sine, PowerOf<2>, PowerOf<3>, PowerOf<5>, Exponential, Back, Elastic, Bounce};

} // namespace

float Evaluate(Ease ease, float t) {
    if (ease == Ease::Linear)
        return t;
    const int index = int(ease) - 1;
    const Curve in = Curves[index / 3];
    const auto out = [&](float at) { return 1 - in(1 - at); };
    switch (index % 3) {
    case 0:
        return in(t);
    case 1:
        return out(t);
    default:
        return t < 0.5f ? in(2 * t) / 2 : 0.5f + out(2 * t - 1) / 2;
    }
}

} // namespace Engine
