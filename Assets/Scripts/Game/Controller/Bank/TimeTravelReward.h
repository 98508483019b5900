// Rewards that give at once what the location would bring in so many hours: its money, or the guests who would leave.
// Every text and amount follows what the location earns at that moment.
#pragma once

#include "Core/Rewards/RewardController.h"
#include "engine/runtime/Class.h"
#include "engine/runtime/DateTime.h"

namespace Game::Data {
class ParamId;
class ParamsInfo;
class StyleInfo;
} // namespace Game::Data

namespace Game::Controller {

class BankController;

class TimeTravelRewardInfo : public Core::IRewardInfo {
public:
    // Of the player's time.
    Engine::TimeSpan Period() const { return Engine::TimeSpan::FromHours(double(hours)); }
    // What grows by it.
    Data::ParamId* TargetParam() const { return targetParam; }
    // "reward_timetravel", whatever is given.
    virtual std::string GetId() const = 0;
    // What it gives now, as rich text in that colour, or else in the one of good news.
    virtual std::string GetGeneratedResult(std::optional<Engine::Color> resultColor = {}) const = 0;

    std::string GetTitle(std::optional<Engine::Color> color = {}) const override;
    std::string GetSummary() const override;
    std::string GetBonus(std::optional<Engine::Color> color = {}) const override;
    std::string GetDescription() const override;

    static void Describe(Engine::Description<TimeTravelRewardInfo>& d);

protected:
    std::string GetIdWithout(std::string_view kind) const;
    Engine::Color ColorOr(const std::optional<Engine::Color>& resultColor) const;

    BankController* bank = nullptr; // injected
    const Data::StyleInfo* styleInfo = nullptr;

private:
    float hours = 0;
    Data::ParamId* targetParam = nullptr;
};

class TimeTravelMoneyRewardInfo final : public TimeTravelRewardInfo {
public:
    std::string GetId() const override { return GetIdWithout("money"); }
    std::string GetGeneratedResult(std::optional<Engine::Color> resultColor = {}) const override;
    static void Describe(Engine::Description<TimeTravelMoneyRewardInfo>& d);

private:
    const Data::ParamsInfo* paramsInfo = nullptr; // injected
};

class TimeTravelReformRewardInfo final : public TimeTravelRewardInfo {
public:
    std::string GetId() const override { return GetIdWithout("reform"); }
    std::string GetGeneratedResult(std::optional<Engine::Color> resultColor = {}) const override;
    static void Describe(Engine::Description<TimeTravelReformRewardInfo>& d);
};

} // namespace Game::Controller
