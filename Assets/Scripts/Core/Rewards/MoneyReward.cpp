#include "Core/Rewards/MoneyReward.h"

#include "Core/Trade/TradeController.h"
#include "engine/runtime/Format.h"
#include "engine/runtime/Letters.h"
#include "packages/localization/Localizator.h"

namespace Core {

// "reward_money_soft" before "reward_money"; the money alone when neither is translated.
std::string MoneyRewardInfo::Text(const std::string& postfix) const {
    using Korvane::Localization::Localizator::TryGet;
    const std::string id = GetLocalizationId(*this);
    std::optional<std::string> text = TryGet(id + "_" + Engine::ToLower(money->Currency()) + postfix);
    if (!text)
        text = TryGet(id + postfix);
    return Engine::Format(text.value_or("{0}"), money->Formatted());
}

std::string MoneyRewardInfo::GetTitle(std::optional<Engine::Color>) const {
    return Text("");
}
std::string MoneyRewardInfo::GetSummary() const {
    return money->Formatted();
}
std::string MoneyRewardInfo::GetBonus(std::optional<Engine::Color>) const {
    return "Core.Rewards.Data.MoneyRewardInfo no implemented GetBonus method";
}
std::string MoneyRewardInfo::GetDescription() const {
    return Text("_desc");
}

void MoneyRewardInfo::Describe(Engine::Description<MoneyRewardInfo>& d) {
    d.Bases<IRewardInfo>();
    d.Authored<&MoneyRewardInfo::money>();
}

void MoneyRewardController::Deliver() {
    trade.Earn(Info().Money());
}

} // namespace Core
