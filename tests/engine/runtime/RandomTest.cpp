/*
 * Checks the random generator, which takes its seed from the Program or from Seed: equal seeds
 * repeat a sequence, and ranges keep to their limits.
 */
#include "engine/runtime/Random.h"
#include "engine/runtime/Program.h"

#include <gtest/gtest.h>
#include <limits>
#include <set>
#include <vector>

using Engine::Random;

TEST(Random, TheSameSeedGivesTheSameSequence) {
    const auto draw = [] {
        std::vector<int> values(20);
        for (int& value : values)
            value = Random::Range(0, 1000000);
        return values;
    };
    const Engine::Program program({.seed = 7});
    const auto first = draw();
    EXPECT_NE(draw(), first);
    Random::Seed(7);
    EXPECT_EQ(draw(), first);
}

TEST(Random, RangesKeepTheirEnds) {
    const Engine::Program program;
    // The upper end of an int range is left out, so Range(-1, 2) gives -1, 0 and 1. An empty range
    // such as (5, 5) gives its lower end.
    std::set<int> seen;
    for (int i = 0; i < 200; ++i)
        seen.insert(Random::Range(-1, 2));
    EXPECT_EQ(seen, (std::set{-1, 0, 1}));
    EXPECT_EQ(Random::Range(5, 5), 5);

    // The width of this range doesn't fit into an int, so both far ends must turn up to show that
    // it hasn't overflowed.
    constexpr int lowest = std::numeric_limits<int>::min(), highest = std::numeric_limits<int>::max();
    float sum = 0;
    bool negative = false, positive = false;
    for (int i = 0; i < 1000; ++i) {
        const int wide = Random::Range(lowest, highest);
        negative |= wide < -1000000000;
        positive |= wide > 1000000000;
        const float value = Random::Value();
        ASSERT_GE(value, 0);
        ASSERT_LE(value, 1);
        sum += value;
    }
    EXPECT_TRUE(negative && positive);
    EXPECT_NEAR(sum / 1000, 0.5f, 0.05f);
}
