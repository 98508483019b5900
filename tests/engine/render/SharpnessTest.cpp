#include "engine/render/Sharpness.h"

#include <gtest/gtest.h>

using Engine::Sharpness;

namespace {

constexpr int Second = 60; // frames

// All pixels take so long; fewer take less.
float After(Sharpness& sharpness, int frames, double milliseconds) {
    for (int i = 0; i < frames; ++i)
        sharpness.Note(milliseconds * sharpness.Value() * sharpness.Value());
    return sharpness.Value();
}

} // namespace

TEST(Sharpness, GivesPixelsAwayOnlyWhereTheyTakeTooLong) {
    Sharpness sharpness;
    EXPECT_EQ(After(sharpness, 20 * Second, 30), 1);
    EXPECT_EQ(After(sharpness, 10, 200), 1); // a short moment
    EXPECT_EQ(After(sharpness, 3 * Second, 200), 0.5f);
}

TEST(Sharpness, TakesThemBackWithinSecondsOnceThereIsTime) {
    Sharpness sharpness;
    After(sharpness, 3 * Second, 200);
    EXPECT_EQ(After(sharpness, 5 * Second, 17), 1);
}

TEST(Sharpness, TakesThemBackSoonAfterManyTriesInVain) {
    Sharpness sharpness;
    After(sharpness, 5 * 60 * Second, 60); // half the pixels are quick, three quarters are too many
    EXPECT_EQ(After(sharpness, 12 * Second, 17), 1);
}

TEST(Sharpness, TakesThemBackWhereTheyHardlyCostAnything) {
    Sharpness sharpness;
    After(sharpness, 3 * Second, 200);
    for (int i = 0; i < 5 * Second; ++i)
        sharpness.Note(20 + 2 * sharpness.Value());
    EXPECT_EQ(sharpness.Value(), 1);
}

TEST(Sharpness, TriesLessAndLessOftenWhereItIsInVain) {
    Sharpness sharpness;
    int changes = 0;
    for (int i = 0; i < 60 * Second; ++i) {
        const float before = sharpness.Value();
        sharpness.Note(before == 1 ? 40 : 10); // nothing between the two tells that all pixels are too many
        changes += sharpness.Value() != before;
    }
    EXPECT_LT(changes, 20);
}
