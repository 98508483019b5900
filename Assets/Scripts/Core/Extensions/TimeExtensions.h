// Durations: their multiples, and how they read in the player's language.
#pragma once

#include "engine/runtime/DateTime.h"

#include <string>
#include <string_view>

namespace Core {

// So many times a duration, to the nearest 100 ns; halves go to the even one.
Engine::TimeSpan Multiply(Engine::TimeSpan time, double factor);

// Lets a line break between a number and its unit without showing a blank.
inline constexpr std::string_view ZeroWidthSpace = "\u200B";

// The largest whole unit alone: "59minutes".
std::string ToLocalizedShort(Engine::TimeSpan time, std::string_view separator = ZeroWidthSpace);

// Each part that isn't 0: "1days 5seconds". With trailing zeroes also those after the first. Empty when there is none.
std::string ToLocalized(Engine::TimeSpan time, bool trailingZeroes = false, bool showSecond = true,
                        std::string_view internalSeparator = ZeroWidthSpace, std::string_view externalSeparator = " ");

} // namespace Core
