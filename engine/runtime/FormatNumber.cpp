/*
 * Turns doubles and 64-bit integers into text by a format that is either one letter with up to two
 * digits or a pattern of placeholders. FormatNumber lets Standard decide which of the two it has.
 * Unless a shortcut applies, the number then becomes a Decimal, and Fixed, General or Pattern lay
 * out its digits, so both number types share rounding, signs and grouping. A letter that doesn't
 * suit the number ends in an exception.
 */
#include "engine/runtime/Decimal.h"
#include "engine/runtime/Numbers.h"
#include "engine/runtime/Words.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <stdexcept>
#include <vector>

namespace Engine {
namespace {

// Significant digits that a double is rounded to unless its shortest exact form is wanted. Noise
// from binary fractions lies beyond them: 0.1 + 0.2 is 0.30000000000000004 in full, but 0.3 in 15
// digits.
constexpr int ShownDigits = 15;

// With precision below 0 as many digits as it takes to tell the number from its neighbours.
Decimal ToDecimal(double value, int precision) {
    char text[64];
    char* const end =
        precision < 0
            ? std::to_chars(text, std::end(text), std::abs(value), std::chars_format::scientific).ptr
            : std::to_chars(text, std::end(text), std::abs(value), std::chars_format::scientific, precision - 1).ptr;
    // 1234.5 arrives as "1.2345e+03": what stands before the 'e' gives the digits 12345, what
    // stands behind it the exponent 3.
    char* const exponent = std::find(text, end, 'e');
    Decimal decimal{value < 0, {}, 0};
    std::copy_if(text, exponent, std::back_inserter(decimal.digits), IsDigit);
    // from_chars takes a minus but no plus, so a plus has to be skipped.
    std::from_chars(exponent + (exponent[1] == '+' ? 2 : 1), end, decimal.point);
    // The point is counted from before the first digit, the exponent from behind it: 3 becomes 4,
    // for the four whole digits of 1234.5.
    decimal.point++;
    decimal.Trim();
    return decimal;
}

// The sign is cut from the text instead of negating the value, because the lowest int64_t has no
// positive counterpart. The point is set before trimming, while the number of digits still tells
// the size of the number.
Decimal ToDecimal(int64_t value) {
    Decimal decimal{value < 0, std::to_string(value), 0};
    if (decimal.isNegative)
        decimal.digits.erase(0, 1);
    decimal.point = int(decimal.digits.size());
    decimal.Trim();
    return decimal;
}

std::string WithThousands(const std::string& whole, char thousands) {
    std::string text;
    for (size_t i = 0; i < whole.size(); i++) {
        // Counts from the right: in "1234567" six digits remain at i = 1 and three at i = 4, which
        // gives 1,234,567. Without i > 0, "123" would start with a separator.
        if (i > 0 && (whole.size() - i) % 3 == 0)
            text += thousands;
        text += whole[i];
    }
    return text;
}

std::string Fixed(Decimal number, int decimals, std::optional<char> thousands) {
    number.Round(decimals);
    std::string whole = number.Whole(), fraction = number.Fraction();
    if (whole.empty())
        whole = "0";
    if (thousands)
        whole = WithThousands(whole, *thousands);
    // Pads with zeros up to the wanted decimals: 2.5 with two of them becomes 2.50.
    fraction.resize(size_t(decimals), '0');
    // The sign is decided after rounding, so that -0.001 with two decimals shows as 0.00 and not
    // as -0.00.
    return (number.isNegative && !number.digits.empty() ? "-" : "") + whole + (decimals > 0 ? "." + fraction : "");
}

// With an exponent when the number has more than so many digits before its point, or five zeros behind it.
std::string General(const Decimal& number, int digits) {
    if (number.digits.empty())
        return "0";
    const std::string sign = number.isNegative ? "-" : "";
    // The power of ten of the first digit: 1234 has its point at 4 and the exponent 3.
    const int exponent = number.point - 1;
    // With 15 digits, 1E+15 is the first power of ten to need an exponent; on the small side
    // 0.00001 is still written out and 0.000001 becomes 1E-06.
    if (exponent < digits && exponent >= -5) {
        const std::string whole = number.Whole(), fraction = number.Fraction();
        return sign + (whole.empty() ? "0" : whole) + (fraction.empty() ? "" : "." + fraction);
    }
    const std::string power = std::to_string(std::abs(exponent));
    return sign + number.digits.substr(0, 1) + (number.digits.size() > 1 ? "." + number.digits.substr(1) : "") +
           (exponent < 0 ? "E-" : "E+") + (power.size() < 2 ? "0" : "") + power;
}

// One section of a pattern such as "+#,##0.0#": what stands for digits, and what is copied.
struct Pattern {
    struct Piece {
        char kind; // '0', '#', '.', or 'x' for a literal
        std::string literal;
    };
    // In the order of the text, so that literals between placeholders keep their place.
    std::vector<Piece> pieces;
    // For "+#,##0.0#" there are 4 whole places with 1 zero, and 2 decimals with 1 zero.
    int wholePlaces = 0, wholeZeros = 0; // zeros count from the first '0' on
    int decimals = 0, decimalZeros = 0;  // up to the last '0'
    int percents = 0;
    bool hasThousands = false, hasPoint = false;

    explicit Pattern(std::string_view text) {
        const auto literal = [&](std::string_view part) { pieces.push_back({'x', std::string(part)}); };
        for (size_t i = 0; i < text.size(); i++) {
            const char c = text[i];
            if (c == '0' || c == '#') {
                pieces.push_back({c, {}});
                if (hasPoint) {
                    decimals++;
                    if (c == '0')
                        decimalZeros = decimals;
                } else {
                    wholePlaces++;
                    // Once a '0' has come, a later '#' counts as a zero too: "#0#" shows at least
                    // two digits.
                    wholeZeros += c == '0' || wholeZeros > 0;
                }
            } else if (c == '.' && !hasPoint) {
                pieces.push_back({'.', {}});
                // A second point, like a comma behind the point or before the first placeholder,
                // falls through to the literals.
                hasPoint = true;
            } else if (c == ',' && !hasPoint && wholePlaces > 0)
                hasThousands = true;
            else if (c == '\'' || c == '"') {
                // A quote that isn't closed runs to the end of the text.
                const size_t end = std::min(text.find(c, i + 1), text.size());
                literal(text.substr(i + 1, end - i - 1));
                i = end;
            } else if (c == '\\' && i + 1 < text.size())
                literal(text.substr(++i, 1));
            else {
                // A bare percent sign is both copied and counted; a quoted or escaped one is just
                // copied.
                percents += c == '%';
                literal(text.substr(i, 1));
            }
        }
    }

    Decimal Rounded(Decimal number) const {
        // The shift has to come before rounding: 0.1234 under "0.0%" becomes 12.34 and then 12.3.
        // Zero has no digits to shift.
        if (!number.digits.empty())
            number.point += 2 * percents;
        number.Round(decimals);
        return number;
    }

    std::string Write(const Decimal& rounded, char thousands) const {
        std::string whole = rounded.Whole(), fraction = rounded.Fraction();
        if (int(whole.size()) < wholeZeros)
            whole.insert(0, size_t(wholeZeros) - whole.size(), '0');
        if (int(fraction.size()) < decimalZeros)
            fraction.resize(size_t(decimalZeros), '0');

        std::string text;
        size_t written = 0;
        // Digits up to that distance from the point.
        const auto writeWhole = [&](int rest) {
            // The first placeholder also takes the digits for which there is no place: 12345 under
            // "0-00" writes 123 at the first, then 4 and 5, giving 123-45. A placeholder with too
            // few digits left writes nothing.
            for (; int(whole.size() - written) > rest; written++) {
                if (hasThousands && written > 0 && (whole.size() - written) % 3 == 0)
                    text += thousands;
                text += whole[written];
            }
        };
        int place = 0;
        for (const Piece& piece : pieces) {
            if (piece.kind == 'x')
                text += piece.literal;
            else if (piece.kind == '.') {
                // Without decimals to show, the point goes too: 3 under "0.##" is 3.
                if (!fraction.empty())
                    text += '.';
            } else if (place < wholePlaces)
                writeWhole(wholePlaces - ++place);
            else if (const size_t decimal = size_t(place++ - wholePlaces); decimal < fraction.size())
                text += fraction[decimal];
        }
        return text;
    }
};

// Semicolons in quotes or behind a backslash don't split, by the same rules that Pattern reads
// with. There is at least one section, if an empty one. The sections are views into the format.
std::vector<std::string_view> Sections(std::string_view format) {
    std::vector<std::string_view> sections;
    size_t start = 0;
    char quote = 0;
    for (size_t i = 0; i < format.size(); i++) {
        const char c = format[i];
        if (quote)
            quote = c == quote ? 0 : quote;
        else if (c == '\'' || c == '"')
            quote = c;
        else if (c == '\\')
            i++;
        else if (c == ';') {
            sections.push_back(format.substr(start, i - start));
            start = i + 1;
        }
    }
    sections.push_back(format.substr(start));
    return sections;
}

// The sections are for positive, negative and zero numbers; a missing or empty one is replaced by
// the first. A negative section brings its own sign, so the minus is added just when the first
// section stands in for it.
std::string ByPattern(const Decimal& number, std::string_view format, char thousands) {
    const std::vector<std::string_view> sections = Sections(format);
    const bool hasNegative = sections.size() > 1 && !sections[1].empty();
    const Pattern pattern(sections[number.isNegative && hasNegative ? 1 : 0]);
    const Decimal rounded = pattern.Rounded(number);
    if (rounded.digits.empty()) {
        // What is shown as zero counts as zero.
        const bool hasZero = sections.size() > 2 && !sections[2].empty();
        return Pattern(sections[hasZero ? 2 : 0]).Write({}, thousands);
    }
    return (number.isNegative && !hasNegative ? "-" : "") + pattern.Write(rounded, thousands);
}

// Formats of one letter and at most two digits: "F", "N0". None for a pattern.
struct Standard {
    char letter;
    std::optional<int> count;

    static std::optional<Standard> Parse(std::string_view format) {
        if (format.empty())
            return Standard{'G', {}};
        // Clearing bit 32 turns small letters into capitals and moves digits and '#' out of the
        // range A to Z, so "0" and "#" are left to the patterns.
        const char letter = char(format[0] & ~32);
        if (letter < 'A' || letter > 'Z' || format.size() > 3 || !std::ranges::all_of(format.substr(1), IsDigit))
            return std::nullopt;
        Standard standard{letter, {}};
        // Without digits the count stays empty, which differs from 0: "F" means two decimals, "F0"
        // none.
        if (format.size() > 1)
            std::from_chars(format.data() + 1, format.data() + format.size(), standard.count.emplace());
        return standard;
    }
};

// None when the letter isn't one of those that suit every number.
std::optional<std::string> ByLetter(const Decimal& number, Standard format, char thousands) {
    switch (format.letter) {
    case 'F':
        return Fixed(number, format.count.value_or(2), std::nullopt);
    case 'N':
        return Fixed(number, format.count.value_or(2), thousands);
    case 'P': {
        Decimal percent = number;
        // 0.256 has its point at 0; moved to 2 it is 25.6, shown as 25.60%.
        if (!percent.digits.empty())
            percent.point += 2;
        return Fixed(percent, format.count.value_or(2), thousands) + "%";
    }
    case 'G': {
        const int digits = format.count.value_or(ShownDigits);
        Decimal rounded = number;
        // Turns significant digits into decimals, which may be negative: 1234.5 with "G3" has its
        // point at 4, is rounded at -1 to 1230 and shows as 1.23E+03.
        rounded.Round(digits - number.point);
        return General(rounded, digits);
    }
    default:
        return std::nullopt;
    }
}

[[noreturn]] void Refuse(std::string_view format) {
    throw std::invalid_argument("'" + std::string(format) + "' is no format for this number");
}

} // namespace

std::string FormatNumber(double value, std::string_view format, char thousands) {
    // These have no digits to lay out, so they are answered before the format is even looked at.
    if (!std::isfinite(value))
        return std::isnan(value) ? "NaN" : value > 0 ? "Infinity" : "-Infinity";
    const std::optional<Standard> standard = Standard::Parse(format);
    if (!standard)
        return ByPattern(ToDecimal(value, ShownDigits), format, thousands);
    // The shortest digits that read back as the same double, up to 17 of them; ShownDigits just
    // sets where the exponent starts.
    if ((standard->letter == 'G' || standard->letter == 'R') && !standard->count)
        return General(ToDecimal(value, -1), ShownDigits);
    if (auto text = ByLetter(ToDecimal(value, ShownDigits), *standard, thousands))
        return *text;
    Refuse(format);
}

std::string FormatNumber(int64_t value, std::string_view format, char thousands) {
    const std::optional<Standard> standard = Standard::Parse(format);
    if (!standard)
        return ByPattern(ToDecimal(value), format, thousands);
    // Keeps all digits of large integers, without an exponent.
    if (standard->letter == 'G' && !standard->count)
        return std::to_string(value);
    if (standard->letter == 'D' || standard->letter == 'X') {
        char digits[24];
        const bool isHexadecimal = standard->letter == 'X';
        // Hexadecimal shows the bits, so -1 becomes sixteen f. For decimals the negation is done
        // unsigned, where the lowest int64_t can't overflow.
        char* const end =
            isHexadecimal ? std::to_chars(digits, std::end(digits), uint64_t(value), 16).ptr
                          : std::to_chars(digits, std::end(digits), value < 0 ? -uint64_t(value) : uint64_t(value)).ptr;
        std::string text(digits, end);
        // The case of the format's letter picks the case of the digits: 255 is FF under "X" and ff
        // under "x".
        if (format[0] == 'X')
            std::ranges::transform(text, text.begin(), [](char c) { return IsDigit(c) ? c : char(c & ~32); });
        // The text has at least one digit, so this holds just when a count was given. The minus
        // comes afterwards and isn't counted: -42 under "D5" is -00042.
        if (int(text.size()) < standard->count.value_or(1))
            text.insert(0, size_t(*standard->count) - text.size(), '0');
        return (value < 0 && !isHexadecimal ? "-" : "") + text;
    }
    if (auto text = ByLetter(ToDecimal(value), *standard, thousands))
        return *text;
    Refuse(format);
}

} // namespace Engine
