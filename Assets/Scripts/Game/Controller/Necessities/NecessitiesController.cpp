#include "Game/Controller/Necessities/NecessitiesController.h"

#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Controller/Units/IntentsController.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Necessities/NecessitiesInfo.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/Data/Units/UnitState.h"
#include "packages/helpers/Events/ExtensionsEngineEvent.h"

namespace Game::Controller {

using Data::ParamId;
using Engine::TimeSpan;

// Nobody falls below this by himself.
constexpr float MinimalParamValue = 5;

// A need that reaches no threshold meanwhile is worked out after so much of the game's time.
constexpr TimeSpan LongestUpdate(0, 5, 0);
// Whoever reads one or sets it meets none that is older.
constexpr TimeSpan OldestRead(0, 1, 0);

NecessitiesController::NecessitiesController(Data::NecessitiesInfo& info, LocationController& location,
                                             ScheduleController& schedule, UnitsController& units,
                                             IntentsController& intents)
    : Controller(info), location(location), units(units) {
    for (const auto& necessity : info.GetNecessities(&location.Id())) {
        Necessity& added = necessities[necessity->param];
        added.info = necessity;
        added.generator.SetBase(double(necessity->generation));
    }
    for (const Data::UnitsGroup* const group : info.processingGroups)
        groupNecessities[group] = std::make_shared<UnitsNecessity>(info);

    const auto wish = [&intents](Data::IntentId* intent) {
        return [&intents, intent](ParamId*, UnitController* unit, bool isInNeed) {
            if (isInNeed)
                intents.Wish(*unit, intent);
        };
    };
    if (info.criticalIntent)
        OnCriticalUnit.AddListener(&intents, wish(info.criticalIntent));
    if (info.fatalIntent)
        OnFatalUnit.AddListener(&intents, wish(info.fatalIntent));
    Korvane::Helpers::AddListener(units.OnUnitAdded, this, &NecessitiesController::AddUnit, units.All());
    units.OnUnitPersisted.AddListener(this, &NecessitiesController::TrackUnitInGroup);
    units.OnUnitRemoved.AddListener(this, &NecessitiesController::RemoveUnit);
    schedule.OnTimeChanged.AddListener(this, &NecessitiesController::UpdateNecessities);
}

std::vector<ParamId*> NecessitiesController::NecessityParamIds() const {
    std::vector<ParamId*> ids;
    for (const auto& [id, necessity] : necessities)
        ids.push_back(necessity.info->param);
    return ids;
}

std::shared_ptr<const Data::NecessityInfo> NecessitiesController::TryGet(const ParamId* necessityId) const {
    const Necessity* const found = necessities.Find(necessityId);
    return found ? found->info : nullptr;
}

void NecessitiesController::AddUnit(UnitController* unit) {
    if (units.IsPersisted(*unit))
        TrackUnitInGroup(unit, true);
    const auto record = Engine::Make<UnitNecessity>(Info(), *unit);
    if (record->Necessities().IsEmpty())
        return;
    unitNecessities[unit] = record;
    BeginAnew(*record);
    unit->OnParamWanted.AddListener(record.get(), [this, needs = record.get()] { Refresh(*needs); });
    unit->State()->ModuleChanged.AddListener(record.get(), [this, needs = record.get()] { BeginAnew(*needs); });
    record->OnNeedChanged.AddListener(this, [this, needs = record.get()](bool isLower) { PlanAnew(*needs, isLower); });
    record->OnCritical.AddListener(this, [=, this](ParamId* id, bool is) { SetCritical(id, *unit, is); });
    record->OnFatal.AddListener(this, [=, this](ParamId* id, bool is) {
        if (is)
            SetFatal(id, *unit);
    });
    for (ParamId* const id : std::vector(record->CriticalIds()))
        SetCritical(id, *unit, true);
    for (ParamId* const id : std::vector(record->FatalIds()))
        SetFatal(id, *unit);
    OnUnitNecessityAdded(record.get());
}

// Who left the scene without giving up his place comes back, and has his needs meanwhile.
void NecessitiesController::RemoveUnit(UnitController* unit) {
    const auto* const found = unitNecessities.Find(unit);
    if (!found || units.IsPersisted(*unit))
        return;
    const std::shared_ptr<UnitNecessity> record = *found;
    unitNecessities.Remove(unit);
    record->OnCritical.RemoveListeners(this);
    record->OnFatal.RemoveListeners(this);
    record->OnNeedChanged.RemoveListeners(this);
    for (ParamId* const id : std::vector(record->CriticalIds()))
        SetCritical(id, *unit, false);
}

void NecessitiesController::TrackUnitInGroup(UnitController* unit, bool track) {
    for (const auto& [group, necessity] : groupNecessities)
        if (unit->Info().IsWithin(*group))
            track ? necessity->AddUnit(*unit) : necessity->RemoveUnit(*unit);
    if (const auto* const record = unitNecessities.Find(unit))
        BeginAnew(**record);
    LookSoon();
    OnTrackedUnitInGroup(unit, track);
}

void NecessitiesController::SetCritical(ParamId* id, UnitController& unit, bool isCritical) {
    Necessity* const necessity = necessities.Find(id);
    if (!necessity || isCritical == (std::ranges::count(necessity->criticalUnits, &unit) > 0))
        return;
    if (isCritical)
        necessity->criticalUnits.push_back(&unit);
    else
        std::erase(necessity->criticalUnits, &unit);
    OnCriticalUnit(id, &unit, isCritical);
}

void NecessitiesController::SetFatal(ParamId* id, UnitController& unit) {
    if (IsFatalUnit(unit))
        return;
    fatalUnits.emplace_back(&unit);
    OnFatalUnit(id, &unit, true);
}

std::vector<UnitController*> NecessitiesController::CriticalUnits() const {
    std::vector<UnitController*> all;
    for (const auto& [id, necessity] : necessities)
        std::ranges::copy(necessity.criticalUnits, std::back_inserter(all));
    return all;
}

const std::vector<UnitController*>& NecessitiesController::GetCriticalUnits(const ParamId* necessityId) const {
    static const std::vector<UnitController*> none;
    const Necessity* const found = necessities.Find(necessityId);
    return found ? found->criticalUnits : none;
}

bool NecessitiesController::IsCriticalUnit(const UnitController& unit) const {
    return std::ranges::any_of(
        necessities, [&](const auto& entry) { return std::ranges::count(entry.second.criticalUnits, &unit) > 0; });
}

std::vector<UnitController*> NecessitiesController::FatalUnits() const {
    std::vector<UnitController*> all;
    for (const auto& unit : fatalUnits)
        if (unit)
            all.push_back(unit.Get());
    return all;
}

bool NecessitiesController::IsFatalUnit(const UnitController& unit) const {
    return std::ranges::any_of(fatalUnits, [&](const auto& each) { return each == &unit; });
}

void NecessitiesController::RemoveFatalUnit(const UnitController& unit) {
    std::erase_if(fatalUnits, [&](const auto& each) { return !each || each == &unit; });
}

void NecessitiesController::AddEffect(const std::string& sourceName, const Data::ParamEffect& effect) {
    Necessity* const necessity = necessities.Find(effect.param);
    if (!necessity)
        return;
    UpdateAll();
    necessity->generator.AddEffect(sourceName, effect);
}

void NecessitiesController::RemoveEffect(const std::string& sourceName, const Data::ParamEffect& effect) {
    Necessity* const necessity = necessities.Find(effect.param);
    if (!necessity)
        return;
    UpdateAll();
    necessity->generator.RemoveEffect(sourceName, effect);
}

void NecessitiesController::UpdateAll() {
    std::vector<std::shared_ptr<UnitNecessity>> all;
    for (const auto& [unit, record] : unitNecessities)
        all.push_back(record);
    for (const auto& record : all) {
        if (record->updateTime != clock)
            UpdateUnit(*record);
        record->nextUpdateTime = {}; // at another pace it reaches its thresholds at another time
    }
    LookSoon();
}

void NecessitiesController::BeginAnew(UnitNecessity& record) {
    if (clock < record.nextUpdateTime)
        UpdateUnit(record);
    const UnitController& unit = record.Unit();
    record.isRunningLow = units.IsPersisted(unit) && !unit.State()->HasModuleExpiration();
    record.updateTime = clock;
    record.nextUpdateTime = {};
    LookSoon();
}

// After a loss the next step of the clock works out when the next threshold is reached. Who eats or rests gains
// something in every step: once a minute is enough for him.
void NecessitiesController::PlanAnew(UnitNecessity& record, bool isLower) {
    record.nextUpdateTime = isLower ? TimeSpan() : std::min(record.nextUpdateTime, record.updateTime + OldestRead);
    nextLook = std::min(nextLook, record.nextUpdateTime);
}

// No threshold is reached before the next update, so that nobody hears of a need just because somebody reads it.
void NecessitiesController::Refresh(UnitNecessity& record) {
    if (clock - record.updateTime >= OldestRead && clock < record.nextUpdateTime)
        UpdateUnit(record);
}

// What one step of the clock changes is too little to be seen. So most steps only count the time until somebody's needs
// are due.
void NecessitiesController::UpdateNecessities(TimeSpan delta) {
    if (!location.IsActive())
        return;
    clock += delta;
    if (clock < nextLook)
        return;
    nextLook = clock + LongestUpdate;
    std::vector<std::shared_ptr<UnitNecessity>> due;
    for (const auto& [unit, record] : unitNecessities)
        if (clock >= record->nextUpdateTime)
            due.push_back(record);
        else
            nextLook = std::min(nextLook, record->nextUpdateTime);
    for (const auto& record : due)
        UpdateUnit(*record);
    for (const auto& [group, necessity] : groupNecessities)
        necessity->Update();
}

// Whoever hears of a need may send units away.
void NecessitiesController::UpdateUnit(UnitNecessity& record) {
    const TimeSpan passed = clock - std::exchange(record.updateTime, clock);
    const double periods = double(passed.Ticks()) / double(Info().GenerationPeriod().Ticks());
    double next = double(LongestUpdate.Ticks()) / double(Info().GenerationPeriod().Ticks());
    for (const auto& [necessity, param] : record.Necessities()) {
        if (!unitNecessities.Contains(&record.Unit()))
            return;
        const Necessity* const known = necessities.Find(necessity->param);
        if (!known || !record.isRunningLow)
            continue;
        const double generation = known->generator;
        const float level = std::max(
            std::clamp(float(*param + generation * periods), Info().range.min, Info().range.max), MinimalParamValue);
        if (double(level) != param->Value()) // who has nothing left needs nothing more
            param->Set(double(level));
        for (const float threshold : {necessity->thresholdCritical, necessity->thresholdFatal})
            if (const double reached = double(threshold - level) / generation; reached > 0)
                next = std::min(next, reached);
    }
    record.Update();
    record.nextUpdateTime = clock + TimeSpan(int64_t(next * double(Info().GenerationPeriod().Ticks())));
    nextLook = std::min(nextLook, record.nextUpdateTime);
}

} // namespace Game::Controller
