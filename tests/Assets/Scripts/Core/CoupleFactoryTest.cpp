#include "Core/CoupleFactory.h"

#include <gmock/gmock.h>

using Core::CoupleFactory;
using testing::HasSubstr;

namespace {

struct IRewardInfo {
    virtual ~IRewardInfo() = default;
};
struct MoneyInfo : IRewardInfo {
    explicit MoneyInfo(int amount) : amount(amount) {}
    int amount;
};
struct DoubledMoneyInfo : MoneyInfo {
    using MoneyInfo::MoneyInfo;
};

struct IReward {
    virtual ~IReward() = default;
    virtual int Amount() const = 0;
};
struct MoneyReward : IReward {
    explicit MoneyReward(MoneyInfo& info) : info(info) {}
    int Amount() const override { return info.amount; }
    MoneyInfo& info;
};
struct NoReward : IReward {
    int Amount() const override { return 0; }
};

using Rewards = CoupleFactory<IRewardInfo, IReward>;

} // namespace

TEST(CoupleFactory, MakesTheControllerOfTheInfosOwnClass) {
    const Engine::Program program;
    Rewards::Register<MoneyInfo, NoReward>();
    Rewards::Register<MoneyInfo, MoneyReward>();
    EXPECT_THAT(Rewards::Destinations(), testing::ElementsAre(&typeid(MoneyReward))) << "the last one counts";
    Engine::Scope game;
    Rewards::RegisterIn(game);

    Engine::Scope child(&game);
    child.Instance<MoneyInfo, IRewardInfo>(std::make_shared<MoneyInfo>(5));
    IReward* const reward = child.Find<IReward>();
    ASSERT_TRUE(reward);
    EXPECT_EQ(reward->Amount(), 5);
    EXPECT_NE(child.Find<IReward>(), reward) << "a new one each time";

    Engine::Scope other(&game);
    other.Instance<DoubledMoneyInfo, IRewardInfo>(std::make_shared<DoubledMoneyInfo>(5));
    EXPECT_EQ(other.Find<IReward>(), nullptr) << "registered is only the class that it derives from";
    EXPECT_EQ(Engine::Log::Entries().back().level, Engine::LogLevel::Warning);
    EXPECT_THAT(Engine::Log::Entries().back().text, HasSubstr("DoubledMoneyInfo"));

    EXPECT_EQ(game.Find<IReward>(), nullptr) << "there is no info at all";
    EXPECT_THAT(Engine::Log::Entries().back().text, HasSubstr("IRewardInfo"));
}
