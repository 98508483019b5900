// Delivers the rewards that are sent while its location is the active one. Until some location is, they wait.
#pragma once

#include "Core/Messenger/StrictMessenger.h"
#include "Core/Rewards/IRewardInfo.h"

namespace Engine {
class Scope;
}

namespace Core {

class IRewardController;

class RewardsController : public Engine::Trackable {
public:
    RewardsController(Engine::Scope& scope, IMessageConsumer<RewardMessage>& rewardsConsumer)
        : scope(scope), rewardsConsumer(rewardsConsumer) {}

    bool IsEnabled() const { return isEnabled; }
    void SetEnabled(bool enabled);

    // A new controller for the reward; none, with a warning in the log, when nobody knows how to deliver it.
    std::shared_ptr<IRewardController> Resolve(const std::shared_ptr<IRewardInfo>& info) const;

private:
    bool Deliver(const RewardMessage& message);

    Engine::Scope& scope;
    IMessageConsumer<RewardMessage>& rewardsConsumer;
    bool isEnabled = false;
};

} // namespace Core
