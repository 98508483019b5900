#include "Core/Extensions/StringExtensions.h"
#include "Core/Utils/Ease.h"
#include "Core/Utils/IndicesPool.h"

#include <gtest/gtest.h>

using namespace Core;

TEST(IndicesPool, HandsOutTheLowestFreeIndex) {
    IndicesPool pool;
    EXPECT_TRUE(pool.TryRetain(0));
    EXPECT_FALSE(pool.TryRetain(0));
    EXPECT_EQ(pool.Retain(), 1);
    EXPECT_EQ(pool.Retain(), 2);
    pool.Release(1);
    pool.Release(1);
    EXPECT_EQ(pool.Retain(), 1);
    EXPECT_EQ(pool.Retain(), 3);
    EXPECT_TRUE(pool.TryRetain(4));
    EXPECT_EQ(pool.Retain(), 5);
}

TEST(Ease, CurvesPassTheirFixedPoints) {
    for (const auto curve : {Ease::EaseIn, Ease::EaseOut, Ease::EaseInOut}) {
        EXPECT_FLOAT_EQ(curve(0), 0);
        EXPECT_FLOAT_EQ(curve(1), 1);
    }
    EXPECT_FLOAT_EQ(Ease::EaseIn(0.5f), 0.25f);
    EXPECT_FLOAT_EQ(Ease::EaseOut(0.5f), 0.75f);
    EXPECT_FLOAT_EQ(Ease::EaseInOut(0.25f), 0.125f);
    EXPECT_FLOAT_EQ(Ease::BackOut(1, 3), 1);
    EXPECT_FLOAT_EQ(Ease::ElasticOut(0, 0.3f, 10), 0);
    EXPECT_FLOAT_EQ(Ease::SaturateAtInfinity(20, 20, 0.8f), 0.8f);
}

TEST(Ease, SoftLimitsAreExactBelowAndSlowAbove) {
    for (const auto limit : {Ease::SmoothLimitFast, Ease::SmoothLimitSlow}) {
        EXPECT_EQ(limit(7, 10), 7);
        EXPECT_DOUBLE_EQ(limit(10, 10), 10);
    }
    EXPECT_DOUBLE_EQ(Ease::SmoothLimitFast(1009, 10), 10 + std::log(1000));
    EXPECT_DOUBLE_EQ(Ease::SmoothLimitSlow(1000, 10), 10 + 10 * std::log(100));
}

TEST(StringExtensions, NamesBecomeIdentifiers) {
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
