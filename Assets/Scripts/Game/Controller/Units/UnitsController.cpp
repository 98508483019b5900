#include "Game/Controller/Units/UnitsController.h"

#include "Core/Messenger/IMessageSender.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/RootModuleController.h"
#include "Game/Controller/Params/ParamAccumulator.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Data/Locations/LocationSlot.h"
#include "Game/Data/Modules/ModuleInfo.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "Game/Data/Units/UnitIncomeMessage.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/Data/Units/UnitsInfo.h"
#include "Game/Data/Units/UnitsSlot.h"
#include "engine/runtime/Format.h"
#include "engine/runtime/Log.h"
#include "engine/runtime/Numbers.h"

namespace Game::Controller {

using Data::ParamEffect;
using Data::ParamEffects;
using Data::ParamId;
using Data::UnitDescriptor;
using Data::UnitId;
using Data::UnitInfo;
using Data::UnitsGroup;

namespace {

bool IsWithin(const UnitsGroup* inner, const UnitsGroup* outer) {
    return inner && outer && inner->IsWithin(*outer);
}
bool IsWithin(const UnitController& unit, const UnitsGroup* group) {
    return IsWithin(unit.Info().Group(), group);
}

std::vector<UnitsGroup*> GroupsOf(const UnitController& unit) {
    UnitsGroup* const group = unit.Info().Group();
    return group ? group->EnumerateAscending(true) : std::vector<UnitsGroup*>();
}

void Change(IParam* param, double delta) {
    if (param)
        param->Set(*param + delta);
}

} // namespace

UnitsController::UnitsController(Data::UnitsInfo& info, Data::UnitsSlot& slot, LocationController& location,
                                 IParamsContainer& params, ScheduleController& schedule,
                                 const Data::NecessitiesInfo& necessitiesInfo,
                                 Core::IMessageSender<Data::GameMessage>& gameMessenger)
    : Controller(info, slot), location(location), params(params), schedule(schedule), necessitiesInfo(necessitiesInfo),
      gameMessenger(gameMessenger) {
    for (UnitsGroup* const group : Data::UnitsGroups::All())
        AddGroup(*group);
    for (auto& [id, group] : groups) {
        const Data::ParamInfo* const capacity = group.capacity->Info();
        ParamId* const maximum = capacity ? capacity->TryGet(Data::LinkedParamPurpose::Capacity) : nullptr;
        if (params.TryAddParam(maximum, 0))
            group.capacityMax = params.TryGetParam(maximum);
    }
}

UnitsController::~UnitsController() = default;

// ---- Groups

void UnitsController::AddGroup(UnitsGroup& group) {
    if (groups.Contains(&group))
        return;
    for (UnitsGroup* const subgroup : group.subgroups)
        AddGroup(*subgroup);
    Group added;
    added.count = JoinParams(group, &UnitsGroup::countParam, &Group::count);
    added.capacity = JoinParams(group, &UnitsGroup::capacityParam, &Group::capacity);
    added.exitsCount = JoinParams(group, &UnitsGroup::exitsCountParam, &Group::exitsCount);
    groups.Add(&group, std::move(added));
}

// The group's parameter in the location. Those of the groups directly below flow into it.
IParam* UnitsController::JoinParams(const UnitsGroup& group, ParamId* UnitsGroup::*id, IParam* Group::*param) {
    IParam* whole = params.TryAddOrGetParam(group.*id, 0);
    if (!whole)
        whole = mocks.emplace_back(std::make_shared<ParamAccumulator>()).get();

    for (const UnitsGroup* const subgroup : group.subgroups) {
        IParam* const part = groups.At(subgroup).*param;
        if (part == whole)
            continue;
        auto* const sum = dynamic_cast<ParamAccumulator*>(whole);
        if (!sum) {
            Engine::Log::Error(Engine::Format("Supergroup '{0}' (of group '{1}') param '{2}' is not accumulator",
                                              group.Name(), subgroup->Name(), (group.*id)->Name()));
            continue;
        }
        const std::string source = subgroup->Name() + "/" + (part->Info() ? part->Info()->id->Name() : "MOCK");
        part->Watch(this, [sum, source](double value) { sum->Add(source, value); });
    }
    return whole;
}

IParam* UnitsController::TryGet(const UnitsGroup* group, IParam* Group::*param) const {
    const Group* const found = groups.Find(group);
    return found ? found->*param : nullptr;
}

IParam* UnitsController::TryGetCountPersistent(const UnitsGroup* group) const {
    return TryGet(group, &Group::count);
}
IParam* UnitsController::TryGetExitsCount(const UnitsGroup* group) const {
    return TryGet(group, &Group::exitsCount);
}
IParam* UnitsController::TryGetCapacityMax(const UnitsGroup* group) const {
    return TryGet(group, &Group::capacityMax);
}
IParam* UnitsController::TryGetCapacity(const UnitsGroup* group, bool allowMock) const {
    IParam* const capacity = TryGet(group, &Group::capacity);
    return capacity && (allowMock || capacity->Info()) ? capacity : nullptr;
}

int UnitsController::GetCountPersistent(const UnitsGroup* group) const {
    const IParam* const count = TryGetCountPersistent(group);
    return count ? Engine::ToInt(*count) : 0;
}

int UnitsController::GetCountAll(const UnitsGroup* group) const {
    return GetCountPersistent(group) + int(std::ranges::count_if(runtimeOnlyUnits, [group](const UnitController* unit) {
               return IsWithin(*unit, group);
           }));
}

int UnitsController::GetCountAll(const UnitId* kind) const {
    const Kind* const found = kinds.Find(kind);
    return found ? int(found->units.size()) : 0;
}

int UnitsController::GetCountPresented(const UnitsGroup* group) const {
    return int(std::ranges::count_if(Slot().GetPresentedUnitIds(), [&](const UnitId* kind) {
        const auto unitInfo = Info().TryGet(&location.Id(), kind);
        return unitInfo && IsWithin(unitInfo->Group(), group);
    }));
}

void UnitsController::AddExitsCount(const UnitId* kind, int delta) {
    if (const auto unitInfo = Info().TryGet(&location.Id(), kind))
        Change(TryGetExitsCount(unitInfo->Group()), delta);
}

int UnitsController::GetCapacity(const UnitsGroup* group) const {
    const IParam* const capacity = TryGetCapacity(group, true);
    return capacity ? Engine::ToInt(*capacity) : std::numeric_limits<int>::max();
}

int UnitsController::GetCapacityIsolated(const UnitsGroup* group) const {
    const IParam* const capacity = TryGetCapacity(group, true);
    double isolated = capacity ? capacity->Value() : 0;
    for (const auto& [each, its] : groups)
        if (group && each->IsBelow(*group))
            isolated -= *its.capacity;
    return Engine::ToInt(isolated);
}

int UnitsController::GetCapacityRest(const UnitInfo& unitInfo) const {
    UnitsGroup* const group = unitInfo.Group();
    int limit = unitInfo.amountMax;
    if (group)
        for (const UnitsGroup* const above : group->EnumerateAscending(true))
            if (above->capacityParam) {
                limit = GetCapacity(above);
                break;
            }
    return limit - GetCountAll(group);
}

void UnitsController::SumCapacityMax() {
    for (auto& [group, its] : groups) {
        if (!its.capacityMax)
            continue;
        std::set<const ParamId*> capacities;
        for (const auto& [each, others] : groups)
            if (each->capacityParam && each->IsWithin(*group))
                capacities.insert(each->capacityParam);
        double maximum = *its.capacityMax;
        for (const ModuleController* const module : location.RootModule().EnumerateDescending(false))
            for (const ParamId* const id : capacities)
                if (const ParamEffect* const effect = module->Info().grades.back().TryGetSince(id))
                    maximum += effect->value;
        its.capacityMax->Set(maximum);
    }
}

// ---- The beginning

Engine::Task<> UnitsController::StartAsync(Engine::CancellationToken) {
    // Goes on after all who listen: what bonuses add to the capacities counts for the saved units.
    if (!location.IsRegistrationFinished())
        co_await location.OnRegistrationFinished.Next();

    SumCapacityMax();
    if (location.Slot().isInitialUnitsGiven)
        RestoreUnits();
    else
        GiveInitialUnits();

    for (const UnitId* const kind : Info().unitsHomeModuleOwned) {
        const auto unitInfo = Info().TryGet(&location.Id(), kind);
        ModuleController* const home = unitInfo ? location.TryGet({unitInfo->HomeModuleId(), 0}) : nullptr;
        if (home && !home->IsOwned())
            ComeWithHome(unitInfo, home).Forget();
    }
    schedule.OnTimeChanged.AddListener(this, &UnitsController::Update);
}

// Who doesn't fit any more, or is no longer known here, leaves the save.
void UnitsController::RestoreUnits() {
    auto& saved = location.Slot().units;
    const auto descriptors = saved.Value();
    for (const auto& [descriptor, state] : descriptors) {
        const auto unitInfo = descriptor.IsValid() ? Info().TryGet(&location.Id(), descriptor.id) : nullptr;
        if (unitInfo && GetCapacityRest(*unitInfo) >= 1 && kinds[descriptor.id].indices.TryRetain(descriptor.index))
            Add(descriptor, unitInfo, true);
        else
            saved.Remove(descriptor);
    }
}

void UnitsController::GiveInitialUnits() {
    const auto unitInfos = Info().Get(&location.Id());
    for (const auto& unitInfo : unitInfos)
        if (!std::ranges::count(Info().unitsHomeModuleOwned, unitInfo->unit))
            GiveInitialUnits(*unitInfo);
    if (!unitInfos.empty())
        location.Slot().isInitialUnitsGiven.Set(true);
}

void UnitsController::GiveInitialUnits(const UnitInfo& unitInfo) {
    for (int i = 0; i < unitInfo.amountInitial; ++i)
        Add(unitInfo.unit, true);
}

Engine::Task<> UnitsController::ComeWithHome(std::shared_ptr<const UnitInfo> unitInfo, ModuleController* home) {
    while (!home->IsOwned())
        co_await home->IsOwned().NextChange();
    GiveInitialUnits(*unitInfo);
}

void UnitsController::Update(Engine::TimeSpan deltaTime) {
    if (!location.IsActive())
        return;
    const Engine::DateTime time = schedule.CurrentTime();
    const auto all = All();
    // One may leave, and take others with it, because another's time is over.
    const std::vector<Engine::Ref<UnitController>> present(all.begin(), all.end());
    for (const auto& unit : present)
        if (unit)
            unit->Update(time, deltaTime);
}

// ---- Who is there

std::vector<UnitController*> UnitsController::All() const {
    std::vector<UnitController*> all;
    for (const auto& [id, kind] : kinds)
        for (const auto& unit : kind.units)
            all.push_back(unit.get());
    return all;
}

std::vector<UnitController*> UnitsController::Get(const UnitId* kind) const {
    std::vector<UnitController*> units;
    if (const Kind* const found = kinds.Find(kind))
        for (const auto& unit : found->units)
            units.push_back(unit.get());
    return units;
}

std::vector<UnitController*> UnitsController::Get(const UnitsGroup* group) const {
    std::vector<UnitController*> units = All();
    std::erase_if(units, [group](const UnitController* unit) { return !IsWithin(*unit, group); });
    return units;
}

std::shared_ptr<UnitController> UnitsController::Find(const UnitController& unit) const {
    const Kind* const kind = kinds.Find(unit.Info().unit);
    if (!kind)
        return nullptr;
    const auto found = std::ranges::find(kind->units, &unit, &std::shared_ptr<UnitController>::get);
    return found == kind->units.end() ? nullptr : *found;
}

UnitController* UnitsController::TryGetSequent(const UnitController& unit, int step, const UnitsGroup* group,
                                               bool allowRuntimeOnly) const {
    std::vector<UnitController*> units = Get(group);
    if (!allowRuntimeOnly)
        std::erase_if(units, [this](const UnitController* each) { return IsRuntimeOnly(*each); });
    std::ranges::stable_sort(units, {}, [](const UnitController* each) {
        return std::pair(each->Info().Group()->ToLocalizationId(), each->Descriptor().index);
    });
    const auto found = std::ranges::find(units, &unit);
    if (units.size() == 1 || found == units.end())
        return nullptr;
    const int count = int(units.size());
    const int next = (int(found - units.begin()) + step) % count;
    return units[size_t(next < 0 ? next + count : next)];
}

int UnitsController::GetGroupIndex(const UnitsGroup* group, const UnitController& unit) const {
    const Group* const found = groups.Find(group);
    if (!found)
        return 0;
    const auto place = std::ranges::find(found->places, &unit);
    return place == found->places.end() ? 0 : int(place - found->places.begin());
}

// ---- Coming and going

void UnitsController::Add(UnitId* kind, bool persist) {
    if (const auto unitInfo = Info().TryGet(&location.Id(), kind))
        Add({kind, kinds[kind].indices.Retain()}, unitInfo, persist);
}

void UnitsController::Add(const UnitDescriptor& descriptor, std::shared_ptr<const UnitInfo> unitInfo, bool persist) {
    const auto state = persist ? location.Slot().units.GetOrAdd(descriptor)
                               : Engine::Make<Data::UnitState>(schedule.CurrentTime().Value());
    const auto unit = Engine::Make<UnitController>(std::move(unitInfo), state, descriptor, Info().unitCommonParams,
                                                   params.ParamsInfo(), necessitiesInfo);
    if (persist) {
        params.AddEffects(descriptor.ToString(), StayEffects(*unit));
        Change(TryGetCountPersistent(unit->Info().Group()), 1);
    } else {
        runtimeOnlyUnits.insert(unit.get());
    }
    kinds[descriptor.id].units.push_back(unit);
    for (const UnitsGroup* const group : GroupsOf(*unit)) {
        auto& places = groups.At(group).places;
        if (std::ranges::count(places, unit.get()))
            continue;
        const auto free = std::ranges::find(places, nullptr);
        free == places.end() ? places.push_back(unit.get()) : void(*free = unit.get());
    }
    OnUnitAdded.RaiseIsolated(unit.get());
}

void UnitsController::Remove(UnitController& unit, bool unpersist, bool isSilent) {
    const std::shared_ptr<UnitController> present = Find(unit);
    if (!present)
        return;
    OnUnitWillRemove.RaiseIsolated(&unit);
    if (unpersist && Find(unit)) {
        Unpersist(unit, isSilent);
        runtimeOnlyUnits.erase(&unit);
        Kind& kind = kinds.At(unit.Info().unit);
        std::erase(kind.units, present);
        kind.indices.Release(unit.Descriptor().index);
        for (const UnitsGroup* const group : GroupsOf(unit))
            std::ranges::replace(groups.At(group).places, &unit, nullptr);
    }
    OnUnitRemoved.RaiseIsolated(&unit);
}

void UnitsController::Remove(const UnitId* kind) {
    if (const Kind* const found = kinds.Find(kind); found && !found->units.empty())
        Remove(*found->units.back());
}

void UnitsController::Persist(UnitController& unit) {
    if (!runtimeOnlyUnits.erase(&unit))
        return;
    const std::string& source = unit.Descriptor().ToString();
    const UnitsGroup* const group = unit.Info().Group();
    unit.State()->SetEnterTime(schedule.CurrentTime());
    location.Slot().units.Remove(unit.Descriptor());
    location.Slot().units.Add(unit.Descriptor(), unit.State());
    Change(TryGetCountPersistent(group), 1);

    const ParamEffects enter = WithIncomeMultipliers(unit.Info().enter);
    params.AddEffects(source, enter);
    params.AddEffects(source, StayEffects(unit));
    SendIncome(group ? Info().TryGetEnterMessage(*group) : nullptr, enter);
    OnUnitPersisted(&unit, true);
    if (Slot().SetPresented(*unit.Info().unit))
        OnUnitPresented(&unit);
}

void UnitsController::Unpersist(UnitController& unit, bool isSilent) {
    if (!Find(unit) || !runtimeOnlyUnits.insert(&unit).second)
        return;
    const std::string& source = unit.Descriptor().ToString();
    const UnitsGroup* const group = unit.Info().Group();
    const bool isPaying = !unit.State()->IsRecruits();
    const ParamEffects exit = ExitEffects(unit);
    params.RemoveEffects(source, StayEffects(unit));
    if (isPaying)
        params.AddEffects(source, exit);
    Change(TryGetCountPersistent(group), -1);
    location.Slot().units.Remove(unit.Descriptor());

    if (isSilent) {
        OnUnitSilentUnpersisted(&unit);
    } else {
        Change(TryGetExitsCount(group), 1);
        if (isPaying)
            SendIncome(group ? Info().TryGetExitMessage(*group) : nullptr, exit);
    }
    OnUnitPersisted(&unit, false);
}

// ---- Effects

void UnitsController::AddExitRate(const ParamEffect& rate) {
    exitRates.push_back(rate);
}
void UnitsController::RemoveExitRate(const ParamEffect& rate) {
    const auto found = std::ranges::find(exitRates, rate);
    if (found != exitRates.end())
        exitRates.erase(found);
}

// A stay changes the location. What the location doesn't know but the unit does is the unit's own: its strength.
ParamEffects UnitsController::StayEffects(const UnitController& unit) const {
    std::vector<ParamEffect> effects(unit.Info().stay.begin(), unit.Info().stay.end());
    std::erase_if(effects, [&](const ParamEffect& effect) {
        return !params.TryGetParam(effect.param) && unit.TryGetParam(effect.param);
    });
    return effects;
}

// What multiplies the location's hourly income multiplies what units pay, too.
ParamEffects UnitsController::WithIncomeMultipliers(const ParamEffects& effects) const {
    std::vector<ParamEffect> multiplied(effects.begin(), effects.end());
    for (ParamEffect& effect : multiplied) {
        const auto* const generator = dynamic_cast<const ParamAccumulator*>(
            params.TryGetLinkedParam(effect.param, Data::LinkedParamPurpose::Generator));
        if (params.TryGetParam(effect.param) && generator && generator->HasMultiplier())
            effect.value *= generator->Multiplier();
    }
    return multiplied;
}

ParamEffects UnitsController::ExitEffects(const UnitController& unit) const {
    const ParamEffects exit = WithIncomeMultipliers(unit.Info().exit);
    if (exitRates.empty())
        return exit;
    double rate = 1;
    for (const ParamEffect& each : exitRates)
        rate += each.value;
    std::vector<ParamEffect> rated(exit.begin(), exit.end());
    for (ParamEffect& effect : rated)
        if (effect.param == exitRates.front().param)
            effect.value *= rate;
    return rated;
}

void UnitsController::SendIncome(Data::UnitIncomeMessage* message, const ParamEffects& effects) {
    const ParamEffect* const income = effects.TryGet(Data::ParamIds::MoneySoft());
    if (!message || !income)
        return;
    message->amount = income->value;
    gameMessenger.Send(*message);
}

} // namespace Game::Controller
