// A reward that is a bonus.
#pragma once

#include "Core/Rewards/IRewardInfo.h"
#include "engine/runtime/Class.h"

namespace Game::Data {

class Bonus;

class BonusRewardInfo final : public Core::IRewardInfo {
public:
    BonusRewardInfo() = default;
    // For a reward made in code; one made by the default constructor has no bonus until its data
    // is read.
    explicit BonusRewardInfo(Data::Bonus* bonus) : bonus(bonus) {}

    // May be null, which the text getters allow for. The method hides the type's name in this
    // class, hence Data::.
    Data::Bonus* Bonus() const { return bonus; }

    std::string GetTitle(std::optional<Engine::Color> color = {}) const override;
    std::string GetSummary() const override { return GetTitle(); }
    std::string GetBonus(std::optional<Engine::Color> color = {}) const override;
    std::string GetDescription() const override;

    static void Describe(Engine::Description<BonusRewardInfo>& d);

private:
    std::string Format(const std::optional<std::string>& format, const std::optional<Engine::Color>& color) const;

    // Points to an entry of Bonuses; nothing here deletes it.
    Data::Bonus* bonus = nullptr;
};

} // namespace Game::Data
