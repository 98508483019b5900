// Unix time, and durations in the player's language.
#pragma once

#include "engine/runtime/DateTime.h"

#include <limits>

namespace Core::TimeUtility {

// Seconds since 1970.
double ToEpoch(Engine::DateTime time);
Engine::DateTime FromEpoch(double seconds);

// From 366 days on a duration counts as endless.
bool IsFinite(Engine::TimeSpan duration);
// The largest units, so many of them: "1h 2m". With trailing zeros also those that are 0: "1h 0m 0s".
std::string ToLocalized(Engine::TimeSpan duration, int count = std::numeric_limits<int>::max(),
                        bool trailingZeros = false);

} // namespace Core::TimeUtility
