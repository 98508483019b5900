#include "Core/Arithmetics/MathG.h"

#include <gtest/gtest.h>
#include <limits>

using Core::MathG;

TEST(MathG, IntegersWrapAndDivideSafely) {
    using Int = MathG<int>;
    constexpr int lowest = std::numeric_limits<int>::min(), highest = std::numeric_limits<int>::max();
    EXPECT_EQ(Int::Add(highest, 1), lowest);
    EXPECT_EQ(Int::Sub(lowest, 1), highest);
    EXPECT_EQ(Int::Mul(65536, 65536), 0);
    EXPECT_EQ(Int::Div(7, -2), -3);
    EXPECT_EQ(Int::Div(5, 0), 0);
    EXPECT_EQ(Int::Div(lowest, -1), lowest);
}

TEST(MathG, EqualityAllowsForTheLastDigits) {
    EXPECT_TRUE(MathG<double>::Eq(0.1 + 0.2, 0.3));
    EXPECT_FALSE(MathG<double>::Eq(0.3, 0.3000001));
    EXPECT_TRUE(MathG<float>::Eq(1.1e-7f, 0));
    EXPECT_FALSE(MathG<float>::Eq(1.1920929e-7f, 0));
    EXPECT_FALSE(MathG<float>::Eq(1, 1.0000001f)) << "off by exactly the tolerance";
    EXPECT_FALSE(MathG<float>::Eq(1, 0.99999994f)) << "measured against the smaller one";
    EXPECT_TRUE(MathG<float>::Eq(0.99999994f, 1));
    EXPECT_TRUE(MathG<double>::LEq(0.1 + 0.2, 0.3)) << "greater by the last digit only";
    EXPECT_TRUE(MathG<double>::GEq(0.3, 0.1 + 0.2));
    EXPECT_FALSE(MathG<double>::Eq(NAN, NAN));
}

TEST(MathG, NotANumberInMinAndMax) {
    EXPECT_TRUE(std::isnan(MathG<double>::Min(NAN, 1)));
    EXPECT_TRUE(std::isnan(MathG<double>::Max(NAN, 1)));
    EXPECT_EQ(MathG<float>::Min(NAN, 1), 1);
    EXPECT_TRUE(std::isnan(MathG<float>::Min(1, NAN)));
    EXPECT_EQ(MathG<int>::Max(2, 3), 3);
}

TEST(MathG, TruthValuesAreOrderedAndCounted) {
    using Bool = MathG<bool>;
    for (const bool a : {false, true})
        for (const bool b : {false, true}) {
            EXPECT_EQ(Bool::LEq(a, b), !a || b) << "a implies b";
            EXPECT_EQ(Bool::GT(a, b), a && !b);
            EXPECT_EQ(Bool::Add(a, b), a || b);
            EXPECT_EQ(Bool::Sub(a, b), a != b);
            EXPECT_EQ(Bool::Mul(a, b), a && b);
            EXPECT_EQ(Bool::Div(a, b), a == b);
            EXPECT_EQ(Bool::Min(a, b), a && b);
            EXPECT_EQ(Bool::Max(a, b), a || b);
        }
}
