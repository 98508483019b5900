// Pays for the time that the player was away from a location: its income, and the guests who would have left. Only so
// many seconds count; bonuses raise that.
//
// Being away is being outside the game as well as in another location. Every location earns as it runs, whether or not
// the player looks at it; what the bank pays comes on top.
#pragma once

#include "Game/Controller/Bank/BankReward.h"
#include "engine/runtime/Task.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

namespace Core {
class TradeController;
}
namespace Game::Data {
class ScheduleInfo;
}

namespace Game::Controller {

class IParam;
class IParamsContainer;
class LocationController;
class ParamAccumulator;
class ScheduleController;
class UnitGroupsController;
class UnitsController;

class BankController : public Engine::Trackable {
public:
    BankController(LocationController& location, ScheduleController& schedule, UnitsController& units,
                   UnitGroupsController& groups, IParamsContainer& paramsContainer, Core::TradeController& trade);
    Engine::Task<> StartAsync(Engine::CancellationToken);

    Korvane::Helpers::IReadOnlyReactive<BankReward>& Reward() { return reward; }
    // The player reads what he gets. Until he has it, it doesn't shrink any more, as when a boost ends during the film
    // that doubles it.
    void Offer() { isOffered = true; }
    // Grants the reward, with so many times its money. One whose absence isn't verified stays where it is: it would be
    // counted again as soon as the clock is right.
    void ApplyReward(float multiplier);

    // The seconds that count at most. None when the location has no such parameter.
    IParam* BankDuration() const;
    void AddBankDuration(const std::string& source, Engine::TimeSpan duration);
    void RemoveBankDuration(const std::string& source);

    // What the location earns in so much real time; at its best, or as it is now.
    BankReward::Money GetRewardMoney(Engine::TimeSpan period, bool shouldBeMaximum) const;
    // Who leaves in so much real time; with the requirements, only as many as there is room for, and only those whose
    // helpers are there.
    BankReward::UnitExits GetRewardUnitsExitCount(Engine::TimeSpan period, bool useExitRequirements) const;

private:
    void OnAbsence();
    void UpdateReward();
    Engine::Task<> EndEmptyAbsence();
    void OnWillActivate(bool active);
    void EndReturn();

    LocationController& location;
    const Data::ScheduleInfo& scheduleInfo;
    UnitsController& units;
    UnitGroupsController& groups;
    IParamsContainer& paramsContainer;
    Core::TradeController& trade;
    Korvane::Helpers::ReactiveValue<BankReward> reward;
    bool isOffered = false;
    ParamAccumulator* bankDuration = nullptr;
    ParamAccumulator* moneySoftGenerator = nullptr; // none until it is found
    Engine::Task<> ending;
};

} // namespace Game::Controller
