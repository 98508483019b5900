// A bonus as a reward: it can't be given while it is in force already.
#pragma once

#include "Core/Rewards/RewardController.h"
#include "Game/Controller/Bonuses/BonusesController.h"
#include "Game/Data/Bonuses/BonusRewardInfo.h"

namespace Game::Controller {

class BonusRewardController final : public Core::RewardController<Data::BonusRewardInfo> {
public:
    BonusRewardController(std::shared_ptr<Data::BonusRewardInfo> info, BonusesController& bonuses)
        : RewardController(std::move(info)), bonuses(bonuses) {}
    bool CanBeDelivered() const override { return !bonuses.IsActive(*Info().Bonus()); }
    void Deliver() override { bonuses.Activate(*Info().Bonus()); }

private:
    BonusesController& bonuses;
};

} // namespace Game::Controller
