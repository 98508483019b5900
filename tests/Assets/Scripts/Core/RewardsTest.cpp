#include "Core/RegisterCore.h"
#include "Core/Rewards/ComplexReward.h"
#include "Core/Rewards/MoneyReward.h"
#include "Core/Rewards/RewardsController.h"
#include "Core/Trade/MoneyKinds.h"
#include "Core/Trade/TradeController.h"
#include "Core/Trade/TradeSlot.h"
#include "packages/localization/RegisterLocalization.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

using namespace Core;

namespace {

std::shared_ptr<IRewardInfo> Soft(double amount) {
    return std::make_shared<MoneyRewardInfo>(std::make_shared<MoneySoft>(amount));
}
std::shared_ptr<IRewardInfo> Several(std::vector<std::shared_ptr<IRewardInfo>> parts) {
    return std::make_shared<ComplexRewardInfo>(std::move(parts));
}

struct UnknownRewardInfo : IRewardInfo {
    std::string GetTitle(std::optional<Engine::Color>) const override { return "?"; }
    std::string GetSummary() const override { return "?"; }
    std::string GetBonus(std::optional<Engine::Color>) const override { return "?"; }
    std::string GetDescription() const override { return "?"; }
};

} // namespace

TEST(Rewards, WaitForAnActiveLocationAndArriveInOrder) {
    const Engine::Program program;
    RegisterCore();
    TradeInfo info;
    TradeSlot slot;
    StrictMessenger<RewardMessage> messenger;
    Engine::Scope scope;
    scope.Instance(info);
    scope.Instance(slot);
    scope.Instance<StrictMessenger<RewardMessage>, IMessageSender<RewardMessage>, IMessageConsumer<RewardMessage>>(
        messenger);
    scope.Single<TradeController>();
    scope.Single<RewardsController>();
    std::vector<double> balances;
    slot.GetMoney("Soft").OnChanged.AddListener(&slot, [&](double balance) { balances.push_back(balance); });

    messenger.Send({Soft(1)});
    messenger.Send({Several({Soft(10), std::make_shared<UnknownRewardInfo>(), Several({Soft(100), Soft(1000)})})});
    EXPECT_THAT(balances, testing::ElementsAre());
    auto& rewards = scope.Get<RewardsController>();
    rewards.SetEnabled(true);
    EXPECT_THAT(balances, testing::ElementsAre(1, 11, 111, 1111));
    rewards.SetEnabled(false);
    messenger.Send({Soft(1)});
    EXPECT_EQ(balances.size(), 4);
}

TEST(Rewards, PresentThemselvesInTheirOwnWordsOrAsMoney) {
    ContentFolder content;
    content.Write("Resources/Localization/General.json",
                  R"({"$type": "Korvane.Localization.LocalizationTable", "table": "General"})");
    content.Write("Tables/General.tsv", "key\tEnglish\nreward_money_soft\tTake {0}!\nreward_money_desc\tJust {0}.\n");
    const Engine::Program program(content.Options());
    Korvane::Localization::RegisterLocalization();
    const auto hard = std::make_shared<MoneyRewardInfo>(std::make_shared<MoneyHard>(5));
    EXPECT_EQ(Soft(500)->GetTitle(), "Take <style=Soft>500</style>!");
    EXPECT_EQ(hard->GetTitle(), "<style=Hard>5</style>");
    EXPECT_EQ(hard->GetDescription(), "Just <style=Hard>5</style>.");
    EXPECT_EQ(Several({Soft(500), hard})->GetSummary(), "<style=Soft>500</style>\n<style=Hard>5</style>");
    EXPECT_EQ(Enumerate(Several({hard, Several({hard, hard})})).size(), 3);
}
