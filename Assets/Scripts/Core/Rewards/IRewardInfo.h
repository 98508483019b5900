// What a reward is and how it presents itself. Whoever grants one sends a RewardMessage; the active location's
// RewardsController delivers it.
#pragma once

#include "engine/runtime/Geometry.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Core {

class IRewardInfo {
public:
    virtual ~IRewardInfo() = default;

    // The colour is for titles and bonuses that emphasise a part of their text.
    virtual std::string GetTitle(std::optional<Engine::Color> color = {}) const = 0;
    virtual std::string GetSummary() const = 0;
    virtual std::string GetBonus(std::optional<Engine::Color> color = {}) const = 0;
    virtual std::string GetDescription() const = 0;
};

// "Money" for a MoneyRewardInfo.
std::string GetKindName(const IRewardInfo& info);
// "reward_money" for it.
std::string GetLocalizationId(const IRewardInfo& info);
// The single rewards that it stands for, those of nested rewards in their place.
std::vector<std::shared_ptr<IRewardInfo>> Enumerate(const std::shared_ptr<IRewardInfo>& info);

struct RewardMessage {
    std::shared_ptr<IRewardInfo> info;
};

} // namespace Core
