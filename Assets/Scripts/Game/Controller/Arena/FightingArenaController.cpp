/*
 * Runs the fighting arena of a location: which mode it is in, what that mode does to the arena's
 * parts, and what its show pays. The mode is saved by name and looked up for this location; its
 * effects are put on the parts once the location is active. While the show's job runs, schedule
 * time is gathered, and a reward is paid whenever a full interval has passed. When the last
 * promoter leaves, the arena goes back to the default mode.
 */
#include "Game/Controller/Arena/FightingArenaController.h"

#include "Core/Trade/TradeController.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Params/IParamsContainer.h"
#include "Game/Controller/Params/ParamAccumulator.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Arena/ArenaRecord.h"
#include "Game/Data/Arena/FightingArenaInfo.h"
#include "Game/Data/Params/MoneyParam.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "Game/Data/Schedule/ScheduleInfo.h"
#include "Game/Data/Units/UnitInfo.h"

#include <algorithm>
#include <cmath>

namespace Game::Controller {

using Data::ArenaModeIds;
using Data::ParamEffect;
using Engine::TimeSpan;

// ModeName is the key under which a mode's effects are added and later taken out again. ModuleName
// both finds the arena's module and marks the money that it pays.
constexpr char DefaultMode[] = "Off", ModeName[] = "Mode", UnitName[] = "FightPromoter", ModuleName[] = "FightingArena";

FightingArenaController::FightingArenaController(Data::ArenaRecord& saved, Data::FightingArenaInfo& info,
                                                 ScheduleController& schedule, LocationController& location,
                                                 const Data::ScheduleInfo& scheduleInfo, Core::TradeController& trade,
                                                 UnitsController& units)
    : Controller(info, saved), schedule(schedule), location(location), scheduleInfo(scheduleInfo), trade(trade),
      units(units) {}

void FightingArenaController::Start() {
    if (!TryCacheInfos())
        SetMode(DefaultMode);
    // Neither the saved mode nor the default one is known for this location, so there is no arena
    // to run. The listeners below can therefore count on arenaModeInfo being set.
    if (!arenaModeInfo)
        return;
    // The interval is the schedule's time speed taken as whole seconds: 90.7 gives 90. A value
    // that is not finite leaves the interval as it was.
    if (const float speed = scheduleInfo.timeSpeed; std::isfinite(speed))
        boundaryTime = TimeSpan(0, 0, int(speed));
    units.OnUnitAdded.AddListener(this, &FightingArenaController::CheckUnits);
    units.OnUnitRemoved.AddListener(this, &FightingArenaController::CheckUnits);
    schedule.OnJobStarted.AddListener(this, &FightingArenaController::OnJobStartHandler);
    schedule.OnJobFinished.AddListener(this, &FightingArenaController::OnJobEndHandler);
    // The show may be on already, and then its start will not be announced any more.
    if (IsArenaWork())
        schedule.OnTimeChanged.AddListener(this, &FightingArenaController::OnTimeChangedHandler);
    location.OnActivated.AddListener(this, &FightingArenaController::OnActivated);
}

const std::string& FightingArenaController::CurrentModeName() const {
    return Slot().ModeName();
}

bool FightingArenaController::TryCacheInfos() {
    const Data::ArenaModeId* const id = ArenaModeIds::TryGet(CurrentModeName());
    const auto* const found = id ? Info().TryGet(&location.Id(), id) : nullptr;
    // A failed lookup leaves the former mode in place.
    if (found)
        arenaModeInfo = found;
    return found;
}

void FightingArenaController::SetMode(const std::string& modeName) {
    // The name has to be saved first, because the lookup reads it back from the slot.
    if (Slot().TrySaveMode(modeName) && TryCacheInfos())
        UpdateEffects();
}

void FightingArenaController::OnActivated(bool isActive) {
    if (!isActive)
        return;
    const auto arenas = location.Get(Data::ModuleIds::TryGet(ModuleName));
    // Without an arena this is null, and UpdateEffects does nothing. A mode set before the
    // location is active gets its effects from here.
    module = arenas.empty() ? nullptr : arenas.front();
    UpdateEffects();
}

void FightingArenaController::UpdateEffects() {
    if (!module)
        return;
    // Goes over each part of the arena and each effect of the mode, and passes over parameters
    // that a part lacks or that are not accumulators.
    const auto change = [this](const Data::FightingArenaModeInfo& mode, auto action) {
        for (const ModuleController* const part : module->Submodules())
            for (const ParamEffect& effect : mode.Usage())
                if (auto* const param = part->TryGetParam<ParamAccumulator>(effect.param))
                    action(*param, effect);
    };
    // The old mode is taken out through its own list of effects, as the new one may touch other
    // parameters. This also keeps a repeated activation from adding the same mode twice.
    if (modeInForce)
        change(*modeInForce, [](ParamAccumulator& param, const ParamEffect&) { param.UnAdd(ModeName); });
    modeInForce = arenaModeInfo;
    change(*modeInForce, [](ParamAccumulator& param, const ParamEffect& effect) { param.Add(ModeName, effect.value); });
}

bool FightingArenaController::IsAnyStaff() const {
    return units.GetCountAll(Data::UnitIds::TryGet(UnitName)) > 0;
}

void FightingArenaController::CheckUnits(UnitController* unit) {
    // Runs for units that come as well as for those that go, but only a promoter matters, and only
    // when none is left.
    if (unit->Info().unit == Data::UnitIds::TryGet(UnitName) && !IsAnyStaff())
        SetMode(DefaultMode);
}

bool FightingArenaController::IsArenaWork() const {
    return schedule.IsTimeFor(Info().ArenaJobId());
}

void FightingArenaController::OnJobStartHandler(JobController* job) {
    // A mode without a reward has nothing to pay, so its time is not gathered.
    if (job->Info().job == Info().ArenaJobId() && arenaModeInfo && arenaModeInfo->TryGetReward())
        schedule.OnTimeChanged.AddListener(this, &FightingArenaController::OnTimeChangedHandler);
}

void FightingArenaController::OnJobEndHandler(JobController* job) {
    if (job->Info().job == Info().ArenaJobId())
        schedule.OnTimeChanged.RemoveListener(this, &FightingArenaController::OnTimeChangedHandler);
}

void FightingArenaController::OnTimeChangedHandler(TimeSpan deltaTime) {
    totalTime += deltaTime;
    if (totalTime < boundaryTime)
        return;
    // With an interval of 60 seconds, 50 gathered and 25 more make 75: one payment is made and 15
    // are kept for the next.
    totalTime -= boundaryTime; // or the show would bring less than was promised
    PayReward();
}

double FightingArenaController::Reward() const {
    const auto reward = arenaModeInfo ? arenaModeInfo->TryGetReward() : nullptr;
    const auto* const money = dynamic_cast<const Data::MoneyParam*>(reward.get());
    const IParam* const income =
        money ? location.Params().TryGetLinkedParam(money->id, Data::LinkedParamPurpose::Generator) : nullptr;
    // Money is paid at no less than a share of the location's income over one interval. With an
    // amount of 100, a rate of 0.5, an income of 9000 and 120 seconds, the share is 0.5 * 9000 /
    // 30 = 150, so 150 is paid. Other rewards keep their own amount.
    const double least = income ? arenaModeInfo->IncomeRate() * *income * boundaryTime.TotalHours() : 0;
    return reward ? std::max(reward->Amount(), least) : 0;
}

double FightingArenaController::DailyReward() const {
    const auto show = std::ranges::find(schedule.Schedule(), Info().ArenaJobId(), &Data::JobInfo::job);
    // Without a show in the schedule, or with an interval of zero that cannot be divided by, this
    // is a single reward.
    if (show == schedule.Schedule().end() || boundaryTime == TimeSpan())
        return Reward();
    // A show of 3600 seconds with an interval of 120 gives 30 rewards.
    return Reward() * (*show)->Duration().TotalSeconds() / boundaryTime.TotalSeconds();
}

// What the location keeps itself goes to the arena's own one, wherever the player is.
void FightingArenaController::PayReward() {
    const auto reward = arenaModeInfo->TryGetReward();
    // Money is paid by Reward(), which may be more than the amount that the reward itself names.
    // Anything else goes through the trade as it is.
    if (const auto* const money = dynamic_cast<const Data::MoneyParam*>(reward.get()))
        location.Params().AddEffect(ModuleName, {money->id, false, Reward()});
    else if (reward)
        trade.Earn(reward);
}

} // namespace Game::Controller
