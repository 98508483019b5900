#include "Core/Rewards/ComplexReward.h"
#include "Core/Rewards/MoneyReward.h"
#include "Core/Rewards/RewardButton.h"
#include "Core/Rewards/RewardsController.h"
#include "Core/Trade/TradeController.h"

namespace Core {

using Engine::Class;

void RegisterRewards() {
    Class::Register<MoneyRewardInfo, ComplexRewardInfo, RewardButton>();
    RewardFactory::Register<MoneyRewardInfo, MoneyRewardController>();
    RewardFactory::Register<ComplexRewardInfo, ComplexRewardController>();
}

} // namespace Core
