/*
 * Turns doubles into ints without leaving the range of int, and rounds to decimals. Both roundings
 * share RoundScaled and differ only in what they do with halves.
 */
#include "engine/runtime/Numbers.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace Engine {

// Converting a double that int can't hold is undefined, hence the clamp; not-a-number would pass
// through it.
int ToInt(double value) {
    using Limits = std::numeric_limits<int>;
    return std::isnan(value) ? 0 : int(std::clamp(value, double(Limits::min()), double(Limits::max())));
}

// Cutting first lets 2147483647.9 still fit. Not-a-number fails both comparisons.
int ToIntOrSmallest(double value) {
    const double whole = std::trunc(value);
    return whole >= std::numeric_limits<int>::min() && whole <= std::numeric_limits<int>::max()
               ? int(whole)
               : std::numeric_limits<int>::min();
}

namespace {

double RoundScaled(double value, int decimals, double (*round)(double)) {
    // From here on there are no decimals left.
    if (std::abs(value) >= 0x1p52)
        return value;
    // 0.125 to two decimals becomes 12.5, then 12 or 13, then 0.12 or 0.13.
    const double scale = std::pow(10.0, decimals);
    return round(value * scale) / scale;
}

} // namespace

double RoundToEven(double value, int decimals) {
    return RoundScaled(value, decimals, [](double scaled) { return std::nearbyint(scaled); });
}

double RoundAwayFromZero(double value, int decimals) {
    return RoundScaled(value, decimals, [](double scaled) { return std::round(scaled); });
}

// Goes through the float's shortest text, "0.1" for 0.1f, and reads that as a double.
double ShortestDouble(float value) {
    char digits[32];
    const char* const end = std::to_chars(digits, std::end(digits), value).ptr;
    double shortest = value;
    std::from_chars(digits, end, shortest);
    return float(shortest) == value ? shortest : value;
}

} // namespace Engine
