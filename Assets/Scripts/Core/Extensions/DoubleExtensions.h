// Numbers as players read them.
#pragma once

#include <string>

namespace Core {

// At most three digits and a letter for the thousands: "1.5K", "12.3M", "123B", "2T", then "1aa", "1ab" ... With
// trailing zeros there are always three digits: "1.50K".
std::string ToPostfixNotation(double self, bool trailingZeros = false);

} // namespace Core
