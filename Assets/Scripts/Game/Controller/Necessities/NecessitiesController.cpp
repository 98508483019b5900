#include "Game/Controller/Necessities/NecessitiesController.h"

#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Controller/Units/IntentsController.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Necessities/NecessitiesInfo.h"
#include "Game/Data/Units/UnitInfo.h"
#include "packages/helpers/Events/ExtensionsEngineEvent.h"

namespace Game::Controller {

using Data::ParamId;

// Nobody falls below this by himself.
constexpr float MinimalParamValue = 5;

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
    for (ParamId* const id : std::vector(record->CriticalIds()))
        SetCritical(id, *unit, false);
}

void NecessitiesController::TrackUnitInGroup(UnitController* unit, bool track) {
    for (const auto& [group, necessity] : groupNecessities)
        if (unit->Info().IsWithin(*group))
            track ? necessity->AddUnit(*unit) : necessity->RemoveUnit(*unit);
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
    if (Necessity* const necessity = necessities.Find(effect.param))
        necessity->generator.AddEffect(sourceName, effect);
}

void NecessitiesController::RemoveEffect(const std::string& sourceName, const Data::ParamEffect& effect) {
    if (Necessity* const necessity = necessities.Find(effect.param))
        necessity->generator.RemoveEffect(sourceName, effect);
}

// Whoever hears of a need may send units away.
void NecessitiesController::UpdateNecessities(Engine::TimeSpan delta) {
    if (!location.IsActive())
        return;
    const double periods = double(delta.Ticks()) / double(Info().GenerationPeriod().Ticks());
    const auto all = units.All();
    for (const Engine::Ref<UnitController>& unit : std::vector<Engine::Ref<UnitController>>(all.begin(), all.end()))
        for (const auto& [id, necessity] : necessities) {
            IParam* const param = unit && units.IsPersisted(*unit) ? unit->TryGetParam(id) : nullptr;
            if (!param)
                continue;
            const float next = float(*param + necessity.generator * periods);
            param->Set(double(std::max(std::clamp(next, Info().range.min, Info().range.max), MinimalParamValue)));
        }
    for (const auto& [unit, record] : unitNecessities)
        record->Update();
    for (const auto& [group, necessity] : groupNecessities)
        necessity->Update();
}

} // namespace Game::Controller
