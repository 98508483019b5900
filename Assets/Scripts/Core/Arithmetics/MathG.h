// Arithmetic for code that is written once for several number types. Its members can be passed on, for example as
// the combining function of a sum.
#pragma once

#include <cmath>
#include <concepts>
#include <cstdint>

namespace Core {

template <class T>
concept Number = std::same_as<T, float> || std::same_as<T, double> || std::same_as<T, int> || std::same_as<T, bool>;

// Integers wrap around, and dividing them by 0 gives 0. Truth values add as "or", multiply as "and", subtract as
// "differ" and divide as "equal"; false is less than true.
template <Number T>
struct MathG {
    static constexpr T Zero = T(0);
    static constexpr T One = T(1);

    static constexpr T Add(T a, T b) {
        if constexpr (std::same_as<T, bool>)
            return a || b;
        else if constexpr (std::same_as<T, int>)
            return int(uint32_t(a) + uint32_t(b));
        else
            return a + b;
    }
    static constexpr T Sub(T a, T b) {
        if constexpr (std::same_as<T, bool>)
            return a != b;
        else if constexpr (std::same_as<T, int>)
            return int(uint32_t(a) - uint32_t(b));
        else
            return a - b;
    }
    static constexpr T Mul(T a, T b) {
        if constexpr (std::same_as<T, bool>)
            return a && b;
        else if constexpr (std::same_as<T, int>)
            return int(uint32_t(a) * uint32_t(b));
        else
            return a * b;
    }
    static constexpr T Div(T a, T b) {
        if constexpr (std::same_as<T, bool>)
            return a == b;
        else if constexpr (std::same_as<T, int>)
            return b == 0 ? 0 : b == -1 ? Sub(0, a) : a / b;
        else
            return a / b;
    }
    // What isn't a number spreads from both sides, except that single precision lets go of it on the left.
    static constexpr T Min(T a, T b) { return LT(a, b) || Spreads(a) ? a : b; }
    static constexpr T Max(T a, T b) { return LT(b, a) || Spreads(a) ? a : b; }

    // Equal up to the last digits. Measured against b, so near the tolerance the order of the two matters.
    static constexpr bool Eq(T a, T b) {
        if constexpr (std::floating_point<T>)
            return std::abs(b) < Epsilon ? std::abs(a) < Epsilon : std::abs(a / b - 1) < Epsilon;
        else
            return a == b;
    }
    static constexpr bool LT(T a, T b) {
        if constexpr (std::same_as<T, bool>)
            return b && !a;
        else
            return a < b;
    }
    static constexpr bool LEq(T a, T b) { return LT(a, b) || Eq(a, b); }
    static constexpr bool GT(T a, T b) { return LT(b, a); }
    static constexpr bool GEq(T a, T b) { return LT(b, a) || Eq(a, b); }

private:
    static constexpr T Epsilon = std::same_as<T, float> ? T(0x1p-23) : T(0x1p-51);

    static constexpr bool Spreads(T a) { return std::same_as<T, double> && a != a; }
};

} // namespace Core
