// Numbers with names.
#pragma once

#include "engine/runtime/Geometry.h"

namespace Korvane::Helpers::Const {

inline constexpr float MaxFloatInteger = 16777216; // up to here a float holds every whole number
inline constexpr float Huge = 4096;
inline constexpr float Tiny = 1 / Huge;
inline constexpr float PiHalf = 1.5707964f;
inline constexpr float PiDouble = 6.2831855f;
inline constexpr float Sqrt2 = 1.4142135f;
inline constexpr float Golden = 1.618034f;
inline constexpr float GoldenInv = 0.618034f;
inline constexpr float GoldenInvSq = 0.381966f;
inline constexpr Engine::Rect UnitRect{0, 0, 1, 1};

} // namespace Korvane::Helpers::Const
