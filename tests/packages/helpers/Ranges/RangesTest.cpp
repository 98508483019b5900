/*
 * Checks ranges of whole and broken numbers: how they order and clamp, interpolate, draw at random
 * and load from JSON.
 */
#include "packages/helpers/Ranges/Ranges.h"

#include "engine/runtime/Class.h"
#include "engine/runtime/Program.h"

#include <gmock/gmock.h>
#include <set>

namespace Korvane::Helpers {
namespace {

TEST(Ranges, OrderTheirEndsWhenMadeAndClampToThem) {
    FloatRange range(5, 2);
    EXPECT_EQ(range, FloatRange(2, 5));
    EXPECT_EQ(range.Clamp(7), 5);
    EXPECT_EQ(range.Clamp(1), 2);
    EXPECT_TRUE(range.Contains(5));
    EXPECT_FALSE(range.Contains(5.1f));
    // The ends are ordered by the constructor alone: min stays 9 above max 5, and the magnitude is
    // the distance 4.
    range.min = 9;
    EXPECT_EQ(range.max, 5);
    EXPECT_EQ(range.Magnitude(), 4);
}

TEST(Ranges, InterpolateBothWays) {
    const FloatRange range(0, 10);
    EXPECT_EQ(range.Lerp(2), 10);
    EXPECT_EQ(range.LerpUnclamped(2), 20);
    EXPECT_EQ(range.InverseLerp(-5), 0);
    EXPECT_EQ(range.InverseLerpUnclamped(-5), -0.5f);
    // A range without length would divide 0 by 0 here.
    EXPECT_EQ(FloatRange(1, 1).InverseLerp(1), 0);
}

TEST(Ranges, DrawBothEnds) {
    Engine::Program program;
    std::set<int> drawn;
    for (int i = 0; i < 200; ++i) {
        // Both ends can be drawn, so 200 draws have to bring 1, 2 and 3.
        drawn.insert(IntRange(1, 3).GetRandom());
        EXPECT_TRUE(FloatRange(1, 2).Contains(FloatRange(1, 2).GetRandom()));
    }
    EXPECT_THAT(drawn, testing::ElementsAre(1, 2, 3));
}

TEST(Ranges, AreReadFromFiles) {
    IntRange range;
    Engine::FromJson(range, Engine::Json::Parse(R"({"min": 2, "max": 5})"), Engine::Form::Authored);
    EXPECT_EQ(range, IntRange(2, 5));
}

} // namespace
} // namespace Korvane::Helpers
