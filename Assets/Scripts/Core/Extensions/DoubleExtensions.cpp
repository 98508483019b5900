#include "Core/Extensions/DoubleExtensions.h"

#include "engine/runtime/Numbers.h"

#include <algorithm>
#include <cmath>

namespace Core {

static std::string Fixed(double value, int decimals) {
    return Engine::FormatNumber(value, "F" + std::to_string(decimals));
}

std::string ToPostfixNotation(double self, bool trailingZeros) {
    // What would be shown as "1000" counts as the next thousands, what would be shown as "1.0" as a whole number.
    static const double KiloOrderRoundShift = std::log10(1000 / 999.4999999);
    static const double OrderRoundShift = std::log10(9.5);

    const double logarithm = std::log10(std::abs(self));
    const int order = Engine::ToIntOrSmallest(logarithm + KiloOrderRoundShift);
    if (order < 3) {
        const int decimals = std::max(Engine::ToIntOrSmallest(OrderRoundShift - logarithm), 0);
        return decimals < 3 ? Fixed(self, decimals) : "0";
    }
    const int step = order / 3;
    const double scaled = self / std::pow(1000, step);
    const std::string number = trailingZeros ? Fixed(scaled, 2 - order % 3) : Engine::FormatNumber(scaled, "G3");
    if (step <= 4)
        return number + "KMBT"[step - 1];
    return number + char('a' + (step - 5) / 26) + char('a' + (step - 5) % 26);
}

} // namespace Core
