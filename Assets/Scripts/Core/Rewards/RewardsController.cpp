#include "Core/Rewards/RewardsController.h"

#include "Core/Rewards/RewardController.h"

namespace Core {

void RewardsController::SetEnabled(bool enabled) {
    if (enabled == isEnabled)
        return;
    isEnabled = enabled;
    const MessageConsume<RewardMessage> handler(this, &RewardsController::Deliver);
    if (isEnabled)
        rewardsConsumer.Listen(handler);
    else
        rewardsConsumer.Forget(handler);
}

std::shared_ptr<IRewardController> RewardsController::Resolve(const std::shared_ptr<IRewardInfo>& info) const {
    scope.Inject(*info);
    Engine::Scope child(&scope);
    child.Instance(info);
    return RewardFactory::Resolve(child);
}

bool RewardsController::Deliver(const RewardMessage& message) {
    const std::shared_ptr<IRewardController> controller = Resolve(message.info);
    if (controller)
        controller->Deliver();
    return controller != nullptr;
}

} // namespace Core
