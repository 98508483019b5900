#include "Core/Rewards/ComplexReward.h"

#include "Core/Rewards/RewardsController.h"
#include "engine/runtime/Letters.h"

namespace Core {

std::string GetKindName(const IRewardInfo& info) {
    std::string name = Engine::Class::ShortNameOf(typeid(info));
    if (const size_t at = name.find("RewardInfo"); at != std::string::npos)
        name.erase(at, std::string_view("RewardInfo").size());
    return name;
}

std::string GetLocalizationId(const IRewardInfo& info) {
    return "reward_" + Engine::ToLower(GetKindName(info));
}

std::vector<std::shared_ptr<IRewardInfo>> Enumerate(const std::shared_ptr<IRewardInfo>& info) {
    const auto* const complex = dynamic_cast<const ComplexRewardInfo*>(info.get());
    if (!complex)
        return {info};
    std::vector<std::shared_ptr<IRewardInfo>> single;
    for (const auto& part : complex->RewardInfos())
        for (const auto& reward : Enumerate(part))
            single.push_back(reward);
    return single;
}

template <class Text>
std::string ComplexRewardInfo::Join(Text text) const {
    std::string joined;
    for (size_t i = 0; i < rewardInfos.size(); ++i)
        joined.append(i ? "\n" : "").append(text(*rewardInfos[i]));
    return joined;
}

std::string ComplexRewardInfo::GetTitle(std::optional<Engine::Color> color) const {
    return Join([&](const IRewardInfo& part) { return part.GetTitle(color); });
}
std::string ComplexRewardInfo::GetSummary() const {
    return Join([](const IRewardInfo& part) { return part.GetSummary(); });
}
std::string ComplexRewardInfo::GetBonus(std::optional<Engine::Color>) const {
    return Join([](const IRewardInfo& part) { return part.GetBonus(); });
}
std::string ComplexRewardInfo::GetDescription() const {
    return Join([](const IRewardInfo& part) { return part.GetDescription(); });
}

void ComplexRewardInfo::Describe(Engine::Description<ComplexRewardInfo>& d) {
    d.Bases<IRewardInfo>();
    d.Authored<&ComplexRewardInfo::rewardInfos>();
}

void ComplexRewardController::Deliver() {
    for (const auto& part : Info().RewardInfos())
        if (const auto controller = rewards.Resolve(part); controller && controller->CanBeDelivered())
            rewardSender.Send({part});
}

} // namespace Core
