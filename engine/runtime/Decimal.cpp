/*
 * Trims and rounds a number held as decimal digits with a point position, and splits it into the
 * text before and after the point.
 */
#include "engine/runtime/Decimal.h"

#include <algorithm>

namespace Engine {

void Decimal::Trim() {
    const size_t zeros = std::min(digits.find_first_not_of('0'), digits.size());
    digits.erase(0, zeros);
    point -= int(zeros);
    digits.erase(digits.find_last_not_of('0') + 1);
    if (digits.empty())
        point = 0;
}

void Decimal::Round(int decimals) {
    const int kept = point + decimals;
    if (kept >= int(digits.size()))
        return;
    const bool isUp = kept >= 0 && digits[size_t(kept)] >= '5';
    digits.resize(size_t(std::max(kept, 0)));
    // Nines turn to zeros and carry on; when all were nines, a 1 goes in front: 9.96 to one
    // decimal goes from 996 to 99 to 100 with point 2, which is 10.
    if (isUp) {
        size_t i = digits.size();
        while (i > 0 && digits[i - 1] == '9')
            digits[--i] = '0';
        if (i > 0)
            digits[i - 1]++;
        else {
            digits.insert(digits.begin(), '1');
            point++;
        }
    }
    Trim();
}

std::string Decimal::Whole() const {
    std::string whole = digits.substr(0, size_t(std::clamp(point, 0, int(digits.size()))));
    whole.resize(size_t(std::max(point, 0)), '0');
    return whole;
}

// Zeros between the point and the first digit are put back: digit 5 with point -2 gives 005.
std::string Decimal::Fraction() const {
    if (point >= int(digits.size()))
        return {};
    return point < 0 ? std::string(size_t(-point), '0') + digits : digits.substr(size_t(point));
}

} // namespace Engine
