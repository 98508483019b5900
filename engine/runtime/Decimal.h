// A number digit by digit, as it is read and written: 0.digits x 10^point. Zero has no digits.
#pragma once

#include <string>

namespace Engine {

struct Decimal {
    bool isNegative = false;
    std::string digits;
    int point = 0;

    // Takes off the zeros at both ends.
    void Trim();
    // Keeps so many digits after the point; halves go away from zero.
    void Round(int decimals);

    std::string Whole() const;
    std::string Fraction() const;
};

} // namespace Engine
