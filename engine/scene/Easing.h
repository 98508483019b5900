// How a value gets from its start (0) to its end (1): eagerly, hesitantly, beyond it and back.
#pragma once

#include <functional>

namespace Engine {

enum class Ease {
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuint,
    OutQuint,
    InOutQuint,
    InExpo,
    OutExpo,
    InOutExpo,
    InBack,
    OutBack,
    InOutBack,
    InElastic,
    OutElastic,
    InOutElastic,
    InBounce,
    OutBounce,
    InOutBounce,
};

// The eased share at a share of the time. Back and elastic ones go beyond 0 and 1 on their way.
float Evaluate(Ease ease, float t);

} // namespace Engine
