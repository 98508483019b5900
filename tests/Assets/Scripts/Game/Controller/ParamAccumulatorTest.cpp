#include "Game/Controller/Params/ParamAccumulator.h"

#include "Game/Controller/Params/Param.h"
#include "Game/Data/Params/ParamInfo.h"
#include "engine/runtime/Program.h"

#include <gmock/gmock.h>

using namespace Game::Controller;
using Game::Data::ParamCharge;
using Game::Data::ParamInfo;

class Charged : public testing::TestWithParam<std::pair<ParamCharge, double>> {};

TEST_P(Charged, MultipliesOnlyWhatItsChargeSays) {
    ParamInfo info;
    info.charge = GetParam().first;
    ParamAccumulator money(&info, 10);
    money.Add("Cook", -4);
    EXPECT_EQ(money.Value(), 6);

    money.Multiply("Bonus", 0.5);
    EXPECT_EQ(money.Value(), GetParam().second);
    EXPECT_EQ(money.Multiplier(), 1.5);
    EXPECT_EQ(money.Sum(), 6);
    EXPECT_EQ(money.ToString(), "NoId=" + money.FormattedValue() + "=(10<=6)*1.5");

    money.UnMultiply("Bonus");
    EXPECT_EQ(money.Value(), 6);
    EXPECT_FALSE(money.HasMultiplier());
}

INSTANTIATE_TEST_SUITE_P(All, Charged,
                         testing::Values(std::pair(ParamCharge::Neutral, 9.), std::pair(ParamCharge::Positive, 11.),
                                         std::pair(ParamCharge::Negative, 4.)));

TEST(Param, TellsOfAChangeBeforeItComes) {
    struct : Engine::Trackable {
        std::vector<double> told;
    } listener;
    Param param(nullptr, 2);
    param.OnChange.AddListener(&listener, [&](double before, double next) {
        listener.told = {before, next, param.Value()};
    });
    param.Set(5);
    EXPECT_THAT(listener.told, testing::ElementsAre(2, 5, 2));
    EXPECT_EQ(param.ToString(), "NoId=" + param.FormattedValue());
}

TEST(ParamAccumulator, KeepsOneContributionOfEachSource) {
    struct : Engine::Trackable {
        int changes = 0;
    } listener;
    ParamAccumulator param;
    param.OnChanged.AddListener(&listener, [&] { listener.changes++; });
    param.Add("Bed", 2);
    param.Add("Bed", 5);
    param.UnAdd("Table");
    EXPECT_EQ(param.Value(), 5);
    EXPECT_EQ(listener.changes, 2);
    EXPECT_EQ(param.GetAddition("Table"), 0);
    EXPECT_EQ(param.GetMultiplier("Table"), 1);
}

TEST(ParamAccumulator, AddsUpTheSameInWhateverOrder) {
    ParamAccumulator one, other;
    for (const double value : {0.1, 0.7, 0.3, 1e9, 0.2})
        one.Add(std::to_string(value), value);
    for (const double value : {0.2, 1e9, 0.3, 0.1, 0.7})
        other.Add(std::to_string(value), value);
    EXPECT_EQ(one.Value(), other.Value());
}

TEST(ParamAccumulator, IsSetByItsBase) {
    Engine::Program program;
    ParamAccumulator param(nullptr, 10);
    param.Add("Cook", -4);
    param.Multiply("Bonus", 1);
    param.Set(20);
    EXPECT_EQ(param.Value(), 20);
    EXPECT_EQ(param.Base(), 14);

    param.Multiply("Strike", -2);
    param.Set(20);
    EXPECT_EQ(param.Value(), 0);
    EXPECT_EQ(param.Base(), 14);
    EXPECT_EQ(Engine::Log::Entries().back().text, "Trying to change '' multiplied by 0=[Bonus, 1]*[Strike, -2]");
}
