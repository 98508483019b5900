// Arithmetic of places on a circle.
#pragma once

#include <cstdint>

namespace Korvane::Helpers {

// The remainder that has the period's sign: Mod(-1, 5) is 4. A period of 0 changes nothing.
constexpr int Mod(int value, int period) {
    if (period == 0)
        return value;
    return int((int64_t(value) % period + period) % period);
}

} // namespace Korvane::Helpers
