// A curve for tweens by four control values: where it starts and ends, and where it heads from there.
//
//     tween.SetEase(EaseSpline::JumpAndReturn);
#pragma once

namespace Core {

class EaseSpline {
public:
    constexpr EaseSpline(float start, float startOut, float finishIn, float finish)
        : start(start), startOut(startOut), finishIn(finishIn), finish(finish) {}

    constexpr float operator()(float t) const {
        const float s = 1 - t;
        return s * s * s * start + 3 * s * s * t * startOut + 3 * s * t * t * finishIn + t * t * t * finish;
    }

    // Up to 1, down to -1 and back to 0.
    static const EaseSpline SineLoop;
    // Up to 1 and back to 0.
    static const EaseSpline JumpAndReturn;

private:
    float start, startOut, finishIn, finish;
};

inline constexpr EaseSpline EaseSpline::SineLoop{0, 3.4641016f, -3.4641016f, 0};
inline constexpr EaseSpline EaseSpline::JumpAndReturn{0, 1.3333334f, 1.3333334f, 0};

} // namespace Core
