#include "Core/Arithmetics/Sequences.h"
#include "Core/RegisterCore.h"

#include "engine/runtime/Program.h"
#include "engine/runtime/ValueTypes.h"

#include <gmock/gmock.h>

using namespace Core;
using testing::ElementsAre;

TEST(Multiplier, IsTheProductOfItsNamedFactors) {
    Multiplier<double> multiplier;
    Engine::Trackable listener;
    std::vector<double> told;
    multiplier.OnChanged.AddListener(&listener, [&](double value) { told.push_back(value); });
    EXPECT_EQ(multiplier.ToString(), " = 1");
    multiplier.Set("a", 2);
    multiplier.Set("b", 3);
    EXPECT_EQ(multiplier.ToString(), "a~2 * b~3 = 6");
    multiplier.Set("a", 5);
    multiplier.Unset("nothing");
    multiplier.Unset("b");
    multiplier.Set("a", 5);
    multiplier.Unset("a");
    EXPECT_THAT(told, ElementsAre(2, 6, 15, 5, 5, 1))
        << "each change is told, also one that leaves the product as it is";

    Multiplier<int> whole;
    whole.Set("a", 65536);
    whole.Set("b", 65536);
    EXPECT_EQ(whole.Value(), 0);
}

TEST(Sequences, ArithmeticProgression) {
    ArithmeticDoubles line(2, 3);
    EXPECT_EQ(line[0], 2);
    EXPECT_EQ(line[-1], -1);
    EXPECT_EQ(line.GetIndex(7.9), 1);
    EXPECT_EQ(line.GetIndex(-0.5), -1);
    EXPECT_EQ(line.Sum(4), 26);
    EXPECT_EQ(line.Sum(1, 4), 24) << "from index 1 to 3";
    EXPECT_EQ(line.ToString(), "2+3*N");
    const auto copy = line.Clone();
    line.Shift(1).ShiftIndex(1).Scale(2);
    EXPECT_EQ(line[1], 6) << "the former first value, shifted and scaled";
    EXPECT_EQ((*copy)[1], 5);

    EXPECT_EQ(ArithmeticInts(10, 5).GetIndex(7), 0) << "whole numbers are cut";
    EXPECT_EQ(ArithmeticDoubles(10, 5).GetIndex(7), -1);
    EXPECT_EQ(ArithmeticFloats(10, -2).GetIndex(5), 2);
    EXPECT_EQ(ArithmeticDoubles(10, 0).GetIndex(5), 0);
    const ArithmeticDoubles between(2, 10, 4, 20);
    EXPECT_EQ(between[2], 10);
    EXPECT_EQ(between[4], 20);
    EXPECT_EQ(ArithmeticInts(3, 7, 3, 9)[100], 7) << "two points at one index make a constant";
}

TEST(Sequences, ListedSequenceGoesOnAtBothEnds) {
    ListedDoubles linear({1, 2, 4}, Extrapolation::Linear), clamped({1, 2, 4}, Extrapolation::Clamp);
    EXPECT_EQ(linear[-1], 0);
    EXPECT_EQ(linear[1], 2);
    EXPECT_EQ(linear[3], 6);
    EXPECT_EQ(linear[5], 10);
    EXPECT_EQ(clamped[-1], 1);
    EXPECT_EQ(clamped[7], 4);
    EXPECT_EQ(linear.GetIndex(4), 2);
    EXPECT_EQ(linear.GetIndex(3), 1);
    EXPECT_EQ(linear.GetIndex(0.5), -1);
    EXPECT_EQ(linear.Sum(4), 13);
    EXPECT_EQ(linear.Sum(2, 2), 10);
    EXPECT_EQ(linear.Sum(5, -1), 0);
    linear.ShiftIndex(2).Shift(1);
    EXPECT_EQ(linear[2], 2);
    EXPECT_EQ(linear[1], 1) << "the ends follow the values";
    EXPECT_EQ(linear.GetIndex(2), 0);

    EXPECT_EQ(ListedInts({}, Extrapolation::Linear)[5], 0);
    EXPECT_EQ(ListedInts({7}, Extrapolation::Linear)[5], 7);
    EXPECT_THAT([] { ListedInts().Head(); },
                testing::ThrowsMessage<std::logic_error>("Cannot extrapolate head '' of int[0]"));
}

TEST(Sequences, MultipliedSequenceFollowsItsMultiplier) {
    const auto source = std::make_shared<ArithmeticDoubles>(2, 3);
    MultipliedDoubles doubled(source);
    doubled.Multiplier().Set("a", 2);
    EXPECT_EQ(doubled[1], 10);
    EXPECT_EQ(doubled.GetIndex(10), 1);
    EXPECT_EQ(doubled.Sum(4), 52);
    EXPECT_EQ(&doubled.Shift(2), source.get());
    EXPECT_EQ(doubled[0], 6);
    const auto copy = doubled.Clone();
    doubled.Multiplier().Unset("a");
    EXPECT_EQ((*copy)[0], 3) << "a copy shares source and multiplier";

    const SingleInts single(7);
    EXPECT_EQ(single.Sum(100, 3), 21);
    EXPECT_EQ(single.GetIndex(9), 0);
}

TEST(Sequences, AreAuthoredByTheirKind) {
    const Engine::Program program;
    RegisterCore();
    std::shared_ptr<IInts> costs;
    Engine::Loader loader(Engine::Form::Authored);
    Engine::LoadValue(costs, Engine::Json::Parse(R"({
        "$type": "Core.MultipliedInts",
        "source": {"$type": "Core.ListedInts", "list": [5, 8], "head": {"$type": "Core.SingleInts"},
                   "tail": {"$type": "Core.ArithmeticInts"}}
    })"),
                      loader);
    EXPECT_EQ((*costs)[-3], 5);
    EXPECT_EQ((*costs)[3], 14);
}
