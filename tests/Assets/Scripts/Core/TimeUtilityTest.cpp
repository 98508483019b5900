#include "Core/Time/TimeUtility.h"

#include "engine/runtime/Program.h"

#include <gtest/gtest.h>

using namespace Core;
using Engine::TimeSpan;

// Without translations the keys stand for the units.
TEST(TimeUtility, WritesDurationsInTheirLargestUnits) {
    const Engine::Program program;
    constexpr int All = std::numeric_limits<int>::max();
    struct {
        double seconds;
        int count;
        bool trailingZeros;
        const char* expected;
    } const cases[] = {
        {3725, All, false, "1Hour 2Minute 5Second"},
        {3725, 1, false, "1Hour"},
        {3600, All, false, "1Hour"},
        {3600, All, true, "1Hour 0Minute 0Second"},
        {59.9, All, false, "59Second"},
        {0.5, All, false, "0Second"},
        {-5, All, false, "0Second"},
        {31 * 86400, All, false, "1Month 1Day"},
        {366 * 86400, All, false, "Forever"},
    };
    for (const auto& [seconds, count, trailingZeros, expected] : cases)
        EXPECT_EQ(TimeUtility::ToLocalized(TimeSpan::FromSeconds(seconds), count, trailingZeros), expected);
}
