#include "Core/Rewards/RewardButton.h"

#include "Core/Rewards/RewardController.h"
#include "Core/Rewards/RewardsController.h"
#include "Core/Trade/TradeButton.h"
#include "Core/Trade/TradeController.h"

namespace Core {

void RewardButton::OnStart() {
    if (auto* const tradeButton = Object().Get<TradeButton>())
        tradeButton->OnTraded.AddListener(this, &RewardButton::Reward);
}

void RewardButton::Reward(const Money& price, bool success) {
    if (!success)
        return;
    const auto controller = rewards->Resolve(rewardInfo);
    if (controller && controller->CanBeDelivered())
        rewardSender->Send({rewardInfo});
    else
        trade->Earn(price);
}

void RewardButton::Describe(Engine::Description<RewardButton>& d) {
    d.Bases<Component>();
    d.Authored<&RewardButton::rewardInfo>();
    d.Injected(&RewardButton::trade, &RewardButton::rewards, &RewardButton::rewardSender);
}

} // namespace Core
