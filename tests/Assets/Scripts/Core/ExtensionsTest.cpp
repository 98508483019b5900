#include "Core/Extensions/DoubleExtensions.h"
#include "Core/Extensions/StringExtensions.h"
#include "Core/Extensions/TimeExtensions.h"
#include "Core/Extensions/To.h"

#include "engine/runtime/Program.h"

#include <gtest/gtest.h>

using namespace Core;
using Engine::TimeSpan;

TEST(DoubleExtensions, WritesNumbersCompactly) {
    const std::pair<double, const char*> cases[] = {
        {0, "0"},         {0.004, "0"},     {0.0096, "0.01"}, {0.05, "0.05"}, {0.12, "0.1"},    {0.94, "0.9"},
        {0.96, "1"},      {1.5, "2"},       {9.6, "10"},      {999.4, "999"}, {999.5, "1K"},    {1234, "1.23K"},
        {12345, "12.3K"}, {123456, "123K"}, {999499, "999K"}, {999500, "1M"}, {1.5e9, "1.5B"},  {2e12, "2T"},
        {1e15, "1aa"},    {2.6e16, "26aa"}, {1e18, "1ab"},    {1e93, "1ba"},  {-1500, "-1.5K"},
    };
    for (const auto& [number, text] : cases)
        EXPECT_EQ(ToPostfixNotation(number), text) << number;
    const std::pair<double, const char*> withZeros[] = {
        {1000, "1.00K"}, {12000, "12.0K"}, {123000, "123K"}, {1.5e9, "1.50B"}};
    for (const auto& [number, text] : withZeros)
        EXPECT_EQ(ToPostfixNotation(number, true), text) << number;
}

TEST(TimeExtensions, WritesDurationsWithUnits) {
    const Engine::Program program;
    const auto ofSeconds = [](double seconds) { return TimeSpan::FromSeconds(seconds); };
    EXPECT_EQ(ToLocalizedShort(ofSeconds(59.9), " "), "59 seconds");
    EXPECT_EQ(ToLocalizedShort(ofSeconds(3599), " "), "59 minutes");
    EXPECT_EQ(ToLocalizedShort(ofSeconds(47 * 3600), " "), "1 days");
    EXPECT_EQ(ToLocalizedShort(ofSeconds(-90), " "), "-90 seconds");

    const TimeSpan long5 = ofSeconds(86405);
    EXPECT_EQ(ToLocalized(long5), "1\u200Bdays 5\u200Bseconds");
    EXPECT_EQ(ToLocalized(long5, true, true, " ", ", "), "1 days, 0 hours, 0 minutes, 5 seconds");
    EXPECT_EQ(ToLocalized(ofSeconds(45), false, false), "");
    EXPECT_EQ(ToLocalized(ofSeconds(-45), true), "");
}

TEST(StringExtensions, MakesIdentifiersOfNames) {
    const std::pair<const char*, const char*> cases[] = {
        {"MoneySoft", "money_soft"},
        {"HTMLParser", "html_parser"},
        {"MyID", "my_id"},
        {"ADs", "a_ds"},
        {"Level2Up", "level_2_up"},
        {"Hello World", "hello_world"},
        {"a  b", "a_b"},
        {"  Leading", "_leading"},
        {"my_var", "my__var"},
        {"", ""},
    };
    for (const auto& [name, identifier] : cases)
        EXPECT_EQ(ToSnakeCase(name), identifier);
    EXPECT_EQ(ToOnlyLetters("Shop Modal_2 é"), "ShopModalé");
    EXPECT_EQ(ToOnlyDigits("+15%"), "15");
}

enum class Aggregator { Sum, Max = 5 };

enum class Meals { None, Soup, Stew, Cake = 4 };
constexpr Meals operator|(Meals a, Meals b) {
    return Meals(int(a) | int(b));
}

TEST(To, ReadsTableCells) {
    EXPECT_EQ(To::Int("150%"), 1);
    EXPECT_EQ(To::Int("-150%"), -1);
    EXPECT_EQ(To::Int("%"), std::nullopt);
    EXPECT_EQ(To::Double("12.5%"), 0.125);
    EXPECT_EQ(To::Double("1,000.5"), 1000.5);
    EXPECT_EQ(To::Float(""), std::nullopt);
    EXPECT_EQ(To::Bool(" TRUE "), true);
    EXPECT_EQ(To::Bool("False"), false);
    EXPECT_EQ(To::Bool("1"), std::nullopt);
    EXPECT_EQ(To::Enum<Aggregator>(" max"), Aggregator::Max);
    EXPECT_EQ(To::Enum<Aggregator>("5"), Aggregator::Max);
    EXPECT_EQ(To::Enum<Aggregator>("maximum"), std::nullopt);
    EXPECT_EQ(To::Enum<Aggregator>(""), std::nullopt);
    EXPECT_EQ(To::Enum<Aggregator>("Sum, Max"), std::nullopt);
    EXPECT_EQ(To::Enum<Meals>("soup, Cake"), Meals(5));
    EXPECT_EQ(To::Enum<Meals>("Soup, Rocks"), std::nullopt);
}
