// Several rewards in one. Each is delivered by a message of its own.
#pragma once

#include "Core/Messenger/IMessageSender.h"
#include "Core/Rewards/RewardController.h"

namespace Core {

class RewardsController;

class ComplexRewardInfo final : public IRewardInfo {
public:
    ComplexRewardInfo() = default;
    explicit ComplexRewardInfo(std::vector<std::shared_ptr<IRewardInfo>> rewardInfos)
        : rewardInfos(std::move(rewardInfos)) {}

    const std::vector<std::shared_ptr<IRewardInfo>>& RewardInfos() const { return rewardInfos; }

    // The texts of its parts, one a line.
    std::string GetTitle(std::optional<Engine::Color> color = {}) const override;
    std::string GetSummary() const override;
    std::string GetBonus(std::optional<Engine::Color> color = {}) const override;
    std::string GetDescription() const override;

    static void Describe(Engine::Description<ComplexRewardInfo>& d);

private:
    template <class Text>
    std::string Join(Text text) const;

    std::vector<std::shared_ptr<IRewardInfo>> rewardInfos;
};

class ComplexRewardController final : public RewardController<ComplexRewardInfo> {
public:
    ComplexRewardController(std::shared_ptr<ComplexRewardInfo> info, RewardsController& rewards,
                            IMessageSender<RewardMessage>& rewardSender)
        : RewardController(std::move(info)), rewards(rewards), rewardSender(rewardSender) {}
    void Deliver() override;

private:
    RewardsController& rewards;
    IMessageSender<RewardMessage>& rewardSender;
};

} // namespace Core
