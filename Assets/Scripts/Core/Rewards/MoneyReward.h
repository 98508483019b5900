// A reward of money.
#pragma once

#include "Core/Rewards/RewardController.h"

namespace Core {

class IMoney;
class TradeController;

class MoneyRewardInfo final : public IRewardInfo {
public:
    MoneyRewardInfo() = default;
    explicit MoneyRewardInfo(std::shared_ptr<IMoney> money) : money(std::move(money)) {}

    const std::shared_ptr<IMoney>& Money() const { return money; }

    std::string GetTitle(std::optional<Engine::Color> color = {}) const override;
    std::string GetSummary() const override;
    std::string GetBonus(std::optional<Engine::Color> color = {}) const override;
    std::string GetDescription() const override;

    static void Describe(Engine::Description<MoneyRewardInfo>& d);

private:
    std::string Text(const std::string& postfix) const;

    std::shared_ptr<IMoney> money;
};

class MoneyRewardController final : public RewardController<MoneyRewardInfo> {
public:
    MoneyRewardController(std::shared_ptr<MoneyRewardInfo> info, TradeController& trade)
        : RewardController(std::move(info)), trade(trade) {}
    void Deliver() override;

private:
    TradeController& trade;
};

} // namespace Core
