// Sells a reward: stands beside a TradeButton, and sends the reward on its way when that was paid.
#pragma once

#include "engine/scene/Component.h"

namespace Core {

class IMoney;
class IRewardInfo;
class RewardsController;
class TradeButton;
class TradeController;
struct RewardMessage;
template <class TMessage>
class IMessageSender;

class RewardButton : public Engine::Component {
public:
    static void Describe(Engine::Description<RewardButton>& d);

protected:
    void OnStart() override;

private:
    void Reward(const std::shared_ptr<const IMoney>& price, bool success);

    std::shared_ptr<IRewardInfo> rewardInfo;
    TradeController* trade = nullptr;
    RewardsController* rewards = nullptr;
    IMessageSender<RewardMessage>* rewardSender = nullptr;
};

} // namespace Core
