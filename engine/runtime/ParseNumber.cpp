/*
 * Reads numbers out of text. ParseDecimal() goes through the text once, from left to right, and
 * gathers a sign, the digits and the place of the point in a Decimal; ToWhole() or ToReal() then
 * makes the wanted type of it. A text that is no number, or a number too large for the type, gives
 * an empty optional and no exception.
 */
#include "engine/runtime/Decimal.h"
#include "engine/runtime/Numbers.h"
#include "engine/runtime/Words.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace Engine {
namespace {

constexpr std::string_view Blanks = " \t\r\n\v\f";
// More than one byte in UTF-8, so it is taken off as a text and not as a single char.
constexpr std::string_view CurrencySign = "\u00A4";

bool TakeOff(std::string_view& text, std::string_view start) {
    if (!text.starts_with(start))
        return false;
    text.remove_prefix(start.size());
    return true;
}

// "," and three digits. In "1,5" somebody meant a point.
bool IsThousands(std::string_view text) {
    // A fourth digit shows that the comma parts no thousands: ",234" and ",234,567" pass, ",2345"
    // doesn't.
    return text.size() > 3 && text[0] == ',' && std::all_of(text.begin() + 1, text.begin() + 4, IsDigit) &&
           (text.size() == 4 || !IsDigit(text[4]));
}

std::optional<Decimal> ParseDecimal(std::string_view text) {
    Decimal number;
    bool hasSign = false, isInParentheses = false, hasCurrency = false;
    // A number has one sign at most, before or behind it, and parentheses count as one: "5-" is
    // -5, but "-5-" and "(-5)" are refused.
    const auto takeSign = [&] {
        if (hasSign || text.empty() || (text.front() != '-' && text.front() != '+'))
            return false;
        number.isNegative = text.front() == '-';
        text.remove_prefix(1);
        return hasSign = true;
    };
    const auto takeCurrency = [&] { return !hasCurrency && (hasCurrency = TakeOff(text, CurrencySign)); };
    const auto takeBlanks = [&] {
        const size_t blanks = std::min(text.find_first_not_of(Blanks), text.size());
        text.remove_prefix(blanks);
        return blanks > 0;
    };

    takeBlanks();
    // Sign and currency sign may come in either order. Blanks are skipped only once a currency
    // sign or a parenthesis was seen, so "- 5" is refused. Asking for hasSign first also keeps a
    // later round from resetting isInParentheses.
    while (takeSign() || takeCurrency() ||
           (!hasSign && (isInParentheses = TakeOff(text, "("), hasSign = isInParentheses)))
        if (hasCurrency || isInParentheses)
            takeBlanks();

    bool hasDigits = false, isFraction = false;
    for (; !text.empty(); text.remove_prefix(1)) {
        const char c = text.front();
        if (IsDigit(c)) {
            hasDigits = true;
            number.digits += c;
            // Counts the digits before the point: "12.5" becomes the digits 125 with the point at
            // 2, ".5" the digit 5 with the point at 0.
            number.point += !isFraction;
        } else if (c == '.' && !isFraction)
            isFraction = true;
        else if (!hasDigits || isFraction || !IsThousands(text))
            break;
    }
    if (!hasDigits)
        return std::nullopt;
    if (!text.empty() && (text.front() | 32) == 'e') {
        // std::from_chars takes no "+", so it is stepped over. When no digits follow, the "e"
        // stays in the text, which then fails at the end.
        const char* const start = text.data() + (text.size() > 1 && text[1] == '+' ? 2 : 1);
        int exponent = 0;
        const auto [end, error] = std::from_chars(start, text.data() + text.size(), exponent);
        if (end != start) {
            // Beyond any number's reach, but far from the limits of int.
            constexpr int Far = 100'000;
            // On overflow from_chars leaves the exponent at 0, which would pass for a valid one.
            if (error == std::errc::result_out_of_range)
                exponent = *start == '-' ? -Far : Far;
            number.point += std::clamp(exponent, -Far, Far);
            text.remove_prefix(size_t(end - text.data()));
        }
    }
    while (takeBlanks() || takeSign() || takeCurrency()) {
    }
    if (isInParentheses) {
        if (!TakeOff(text, ")"))
            return std::nullopt;
        number.isNegative = true;
        while (takeBlanks() || takeCurrency()) {
        }
    }
    // Whatever is left over spoils the whole text, such as the ",5" of "1,5".
    if (!text.empty())
        return std::nullopt;
    number.Trim();
    return number;
}

template <class T>
std::optional<T> ToWhole(const Decimal& number) {
    // More digits than the point covers mean a fraction: "1.5" is 15 with the point at 1. The
    // largest int64_t has 19 digits, so nothing longer needs to be written out.
    if (int(number.digits.size()) > number.point || number.point > 19)
        return std::nullopt;
    const std::string text = (number.isNegative ? "-" : "") + number.Whole();
    T value = 0;
    if (number.digits.empty())
        return value;
    // Catches what is too large for the type, such as 3000000000 for an int.
    if (std::from_chars(text.data(), text.data() + text.size(), value).ec != std::errc())
        return std::nullopt;
    return value;
}

template <class T>
std::optional<T> ToReal(const Decimal& number) {
    if (number.digits.empty())
        return T(0);
    // All digits go behind the point and the exponent puts it right: "12.5" is written as 0.125e2.
    const std::string text = (number.isNegative ? "-0." : "0.") + number.digits + "e" + std::to_string(number.point);
    T value = 0;
    // For a double, "1e-400" fails here with its point at -399 and becomes 0, while "1e400" gives
    // none.
    if (std::from_chars(text.data(), text.data() + text.size(), value).ec == std::errc())
        return value;
    // Too small to tell from zero, or too large.
    return number.point < 0 ? std::optional<T>(T(0)) : std::nullopt;
}

} // namespace

template <class T>
std::optional<T> ParseNumber(std::string_view text) {
    const std::optional<Decimal> number = ParseDecimal(text);
    if constexpr (std::is_integral_v<T>)
        return number ? ToWhole<T>(*number) : std::nullopt;
    else {
        if (number)
            return ToReal<T>(*number);
        // Only these exact words are left to try, and only for real types.
        const std::string_view word = Trimmed(text);
        if (word == "NaN")
            return std::numeric_limits<T>::quiet_NaN();
        if (word == "Infinity" || word == "-Infinity")
            return std::copysign(std::numeric_limits<T>::infinity(), word[0] == '-' ? T(-1) : T(1));
        return std::nullopt;
    }
}

template <class T>
std::optional<T> ParseNumberOrPercent(std::string_view text) {
    text = Trimmed(text);
    if (!text.ends_with('%'))
        return ParseNumber<T>(text);
    // "50%" is read as 50 and gives 0.5 as a double.
    const std::optional<T> percent = ParseNumber<T>(text.substr(0, text.size() - 1));
    return percent ? std::optional<T>(*percent / 100) : std::nullopt;
}

// The templates are defined in this file, so other files can link only to the types listed here.
template std::optional<int> ParseNumber(std::string_view);
template std::optional<int64_t> ParseNumber(std::string_view);
template std::optional<float> ParseNumber(std::string_view);
template std::optional<double> ParseNumber(std::string_view);
template std::optional<int> ParseNumberOrPercent(std::string_view);
template std::optional<int64_t> ParseNumberOrPercent(std::string_view);
template std::optional<float> ParseNumberOrPercent(std::string_view);
template std::optional<double> ParseNumberOrPercent(std::string_view);

} // namespace Engine
