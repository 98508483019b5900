/*
 * Checks how numbers are read from text, rounded, cut to an int and written by a format. Most
 * tests walk a table of inputs and expected results. Reading gives an empty optional for text it
 * refuses, while writing throws on a format that doesn't suit the type.
 */
#include "engine/runtime/Numbers.h"

#include <cmath>
#include <gmock/gmock.h>

namespace Engine {
namespace {

constexpr double Infinite = std::numeric_limits<double>::infinity();

TEST(Numbers, AreReadInAnyStyle) {
    struct Case {
        const char* text;
        std::optional<double> number;
    };
    // Commas must part groups of three digits before the point, so "1,5" and "1.5,0" are refused.
    // A minus may stand in front, behind or as brackets, but not twice. Too small a number becomes
    // 0, too large a one is refused.
    const Case cases[] = {
        {"15", 15},
        {" +1,000.5\r", 1000.5},
        {"1,234,567", 1234567},
        {"1,5", {}},
        {"1,2345", {}},
        {",500", {}},
        {"-.5", -0.5},
        {"5.", 5},
        {"7-", -7},
        {"(2.5)", -2.5},
        {"( 3 ) ", -3},
        {"1e3", 1000},
        {"-2.5E-1", -0.25},
        {"\u00A4 12", 12},
        {"12 \u00A4", 12},
        {"1e-400", 0},
        {"000", 0},
        {"NaN", NAN},
        {"Infinity", Infinite},
        {"-Infinity", -Infinite},
        {"", {}},
        {" ", {}},
        {"-", {}},
        {".", {}},
        {"1.2.3", {}},
        {"--1", {}},
        {"-1-", {}},
        {"(1", {}},
        {"1)", {}},
        {"(-1)", {}},
        {"1 2", {}},
        {"1e", {}},
        {"0x10", {}},
        {"1e400", {}},
        {"50%", {}},
        {"1.5,0", {}},
        {"1e99999999999", {}},
        {"five", {}},
        {"\u0661", {}},
    };
    for (const auto& [text, number] : cases) {
        const std::optional<double> read = ParseNumber<double>(text);
        EXPECT_EQ(read.has_value(), number.has_value()) << text;
        if (read && number) {
            // NaN equals nothing, not even itself, so a row that expects it needs the second
            // condition.
            EXPECT_TRUE(*read == *number || std::isnan(*number)) << text << " gave " << *read;
        }
    }
    EXPECT_EQ(ParseNumber<double>("0.1"), 0.1);
    EXPECT_EQ(ParseNumber<double>("1.7976931348623157E308"), std::numeric_limits<double>::max());
    EXPECT_EQ(ParseNumber<float>("0.1"), 0.1f);
}

TEST(Numbers, WholeNumbersMustFitAndPercentsAreCut) {
    EXPECT_EQ(ParseNumber<int>("1,000.00"), 1000);
    // The value decides, not the spelling: 12e2 is the whole number 1200, while 1.5 is refused
    // rather than cut.
    EXPECT_EQ(ParseNumber<int>("12e2"), 1200);
    EXPECT_EQ(ParseNumber<int>("-2147483648"), std::numeric_limits<int>::min());
    EXPECT_EQ(ParseNumber<int>("2147483648"), std::nullopt);
    EXPECT_EQ(ParseNumber<int>("1.5"), std::nullopt);
    EXPECT_EQ(ParseNumber<int>("1e99"), std::nullopt);
    // A double can't hold this number exactly, so reading it by way of one would miss it.
    EXPECT_EQ(ParseNumber<int64_t>("9223372036854775807"), std::numeric_limits<int64_t>::max());

    // The percent sign divides by 100 before the cut towards zero: 150% is 1.5 and gives 1, -150%
    // gives -1.
    EXPECT_EQ(ParseNumberOrPercent<int>("150%"), 1);
    EXPECT_EQ(ParseNumberOrPercent<int>("-150%"), -1);
    EXPECT_EQ(ParseNumberOrPercent<int>("150"), 150);
    EXPECT_EQ(ParseNumberOrPercent<int>("%"), std::nullopt);
    EXPECT_EQ(ParseNumberOrPercent<double>("12.5%\r"), 0.125);
}

TEST(Numbers, RoundAndFitIntoAnInt) {
    struct Case {
        double value;
        int decimals;
        double toEven, awayFromZero;
    };
    // The two ways differ just on ties: 0.125 with two decimals is 12.5 hundredths, which gives
    // 0.12 to even and 0.13 away from zero.
    const Case cases[] = {
        {2.5, 0, 2, 3},          {3.5, 0, 4, 4},    {-2.5, 0, -2, -3},        {0.125, 2, 0.12, 0.13},
        {1234.5, 0, 1234, 1235}, {2.4999, 0, 2, 2}, {1e300, 2, 1e300, 1e300}, {-Infinite, 1, -Infinite, -Infinite}};
    for (const auto& [value, decimals, toEven, awayFromZero] : cases) {
        EXPECT_EQ(RoundToEven(value, decimals), toEven) << value;
        EXPECT_EQ(RoundAwayFromZero(value, decimals), awayFromZero) << value;
    }
    constexpr int Least = std::numeric_limits<int>::min(), Most = std::numeric_limits<int>::max();
    EXPECT_EQ(ToInt(-2.9), -2);
    // ToInt clamps to the nearest end of the range and makes NaN 0. ToIntOrSmallest gives the
    // least int for whatever doesn't fit, even for large positive values.
    EXPECT_EQ(ToInt(3e9), Most);
    EXPECT_EQ(ToInt(-Infinite), Least);
    EXPECT_EQ(ToInt(NAN), 0);
    EXPECT_EQ(ToIntOrSmallest(-2.9), -2);
    // This lies above the greatest int but fits once its fraction is cut; half a unit more
    // doesn't.
    EXPECT_EQ(ToIntOrSmallest(2147483647.5), Most);
    EXPECT_EQ(ToIntOrSmallest(2147483648.0), Least);
    EXPECT_EQ(ToIntOrSmallest(Infinite), Least);
    EXPECT_EQ(ToIntOrSmallest(NAN), Least);
}

TEST(Numbers, AreWrittenByTheirFormat) {
    struct Case {
        double value;
        const char* format;
        const char* text;
    };
    // Rounding goes by the shortest decimal digits, halves away from zero: 0.285 is stored
    // slightly below its name, yet F2 gives 0.29. A result of zero loses its minus. Sections stand
    // for positive, negative and zero, and a value that rounds to zero takes the third, as 0.4
    // does in "+0;-0;0". An empty second section falls back to the first with a minus, so
    // "0;;zero" writes -5.
    const Case cases[] = {
        {25, "", "25"},
        {0.1, "", "0.1"},
        {-1.5, "", "-1.5"},
        {1.0 / 3, "", "0.3333333333333333"},
        {-0.0, "", "0"},
        {1e14, "", "100000000000000"},
        {1e15, "", "1E+15"},
        {1e-5, "", "0.00001"},
        {1.25e-6, "", "1.25E-06"},
        {Infinite, "F1", "Infinity"},
        {NAN, "", "NaN"},
        {12.345, "G3", "12.3"},
        {100, "G3", "100"},
        {1, "G3", "1"},
        {1234, "G3", "1.23E+03"},
        {9.996, "G3", "10"},
        {2.5, "F0", "3"},
        {0.285, "F2", "0.29"},
        {-0.4, "F0", "0"},
        {0.5, "F0", "1"},
        {0.05, "F0", "0"},
        {-999.96, "F1", "-1000.0"},
        {1.005, "F", "1.01"},
        {1e20, "F0", "100000000000000000000"},
        {1234567.891, "N", "1,234,567.89"},
        {999.5, "N0", "1,000"},
        {0.25, "P0", "25%"},
        {0.125, "P", "12.50%"},
        {0.005, "P0", "1%"},
        {-0.5, "P0", "-50%"},
        {7, "00", "07"},
        {123, "00", "123"},
        {-7, "00", "-07"},
        {0, "0", "0"},
        {0, "#", ""},
        {1.5, "+0;-0;0", "+2"},
        {-1.5, "+0;-0;0", "-2"},
        {0.4, "+0;-0;0", "0"},
        {-0.4, "+#;-#;0", "0"},
        {12, "+#;-#;0", "+12"},
        {1.5, "+0.##;-0.##;0", "+1.5"},
        {-2, "+0.##;-0.##;0", "-2"},
        {0.001, "0.##;0.##;0", "0"},
        {-3.14159, "0.##;0.##;0", "3.14"},
        {1234567, "#,##0", "1,234,567"},
        {12, "#,##0", "12"},
        {0.5, "#,##0.00", "0.50"},
        {1234.5, "#,##0.0#", "1,234.5"},
        {0.256, "0.#%", "25.6%"},
        {5, "0 'x'", "5 x"},
        {5, "\\#0", "#5"},
        {-5, "0;;zero", "-5"},
        {12345, "0-00", "123-45"},
    };
    for (const auto& [value, format, text] : cases)
        EXPECT_EQ(FormatNumber(value, format), text) << value << " as " << format;

    EXPECT_EQ(FormatNumber(12345.6, "N0", ' '), "12 346");
    // The cast picks the form for whole numbers; hex is refused for a double below.
    EXPECT_EQ(FormatNumber(int64_t(93), "x2"), "5d");
    EXPECT_EQ(FormatNumber(int64_t(10), "X4"), "000A");
    EXPECT_EQ(FormatNumber(int64_t(-5), "D2"), "-05");
    // The positive counterpart of this number doesn't fit into int64_t, so simply negating it
    // would overflow.
    EXPECT_EQ(FormatNumber(std::numeric_limits<int64_t>::min(), "N0"), "-9,223,372,036,854,775,808");
    EXPECT_EQ(FormatNumber(std::numeric_limits<int64_t>::max()), "9223372036854775807");
    EXPECT_THROW(FormatNumber(1.5, "x2"), std::invalid_argument);
    // Widened directly, 0.1f would be about 0.1000000015. The shortest digits of the float give
    // back 0.1.
    EXPECT_EQ(ShortestDouble(0.1f), 0.1);
}

} // namespace
} // namespace Engine
