#include "Game/Controller/Units/UnitGroupsController.h"

#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/RootModuleController.h"
#include "Game/Controller/Params/ParamAccumulator.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Data/Modules/ModuleInfo.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/Data/Units/UnitsInfo.h"
#include "engine/runtime/Format.h"
#include "engine/runtime/Numbers.h"

namespace Game::Controller {

using Data::ParamId;
using Data::UnitsGroup;

namespace {

std::vector<UnitsGroup*> GroupsOf(const UnitController& unit) {
    UnitsGroup* const group = unit.Info().Group();
    return group ? group->EnumerateAscending(true) : std::vector<UnitsGroup*>();
}

} // namespace

UnitGroupsController::UnitGroupsController(Data::UnitsInfo& info, LocationController& location,
                                           IParamsContainer& params)
    : Controller(info), location(location), params(params) {
    for (UnitsGroup* const group : Data::UnitsGroups::All())
        AddGroup(*group);
    for (auto& [id, group] : groups) {
        const Data::ParamInfo* const capacity = group.capacity->Info();
        ParamId* const maximum = capacity ? capacity->TryGet(Data::LinkedParamPurpose::Capacity) : nullptr;
        if (params.TryAddParam(maximum, 0))
            group.capacityMax = params.TryGetParam(maximum);
    }
    if (location.IsRegistrationFinished())
        SumCapacityMax();
    else
        location.OnRegistrationFinished.AddListenerOnce(this, &UnitGroupsController::SumCapacityMax);
}

UnitGroupsController::~UnitGroupsController() = default;

void UnitGroupsController::AddGroup(UnitsGroup& group) {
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
IParam* UnitGroupsController::JoinParams(const UnitsGroup& group, ParamId* UnitsGroup::*id, IParam* Group::*param) {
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

IParam* UnitGroupsController::TryGet(const UnitsGroup* group, IParam* Group::*param) const {
    const Group* const found = groups.Find(group);
    return found ? found->*param : nullptr;
}

IParam* UnitGroupsController::TryGetCountPersistent(const UnitsGroup* group) const {
    return TryGet(group, &Group::count);
}
IParam* UnitGroupsController::TryGetExitsCount(const UnitsGroup* group) const {
    return TryGet(group, &Group::exitsCount);
}
IParam* UnitGroupsController::TryGetCapacityMax(const UnitsGroup* group) const {
    return TryGet(group, &Group::capacityMax);
}
IParam* UnitGroupsController::TryGetCapacity(const UnitsGroup* group, bool allowMock) const {
    IParam* const capacity = TryGet(group, &Group::capacity);
    return capacity && (allowMock || capacity->Info()) ? capacity : nullptr;
}

int UnitGroupsController::GetCountPersistent(const UnitsGroup* group) const {
    const IParam* const count = TryGetCountPersistent(group);
    return count ? Engine::ToInt(*count) : 0;
}

int UnitGroupsController::GetCountAll(const UnitsGroup* group) const {
    const Group* const found = groups.Find(group);
    return found ? int(found->places.size() - size_t(std::ranges::count(found->places, nullptr))) : 0;
}

void UnitGroupsController::AddExitsCount(const Data::UnitId* kind, int delta) {
    const auto unitInfo = Info().TryGet(&location.Id(), kind);
    if (IParam* const count = unitInfo ? TryGetExitsCount(unitInfo->Group()) : nullptr)
        count->Set(*count + delta);
}

int UnitGroupsController::GetCapacity(const UnitsGroup* group) const {
    const IParam* const capacity = TryGetCapacity(group, true);
    return capacity ? Engine::ToInt(*capacity) : std::numeric_limits<int>::max();
}

int UnitGroupsController::GetCapacityIsolated(const UnitsGroup* group) const {
    const IParam* const capacity = TryGetCapacity(group, true);
    double isolated = capacity ? capacity->Value() : 0;
    for (const auto& [each, its] : groups)
        if (group && each->IsBelow(*group))
            isolated -= *its.capacity;
    return Engine::ToInt(isolated);
}

int UnitGroupsController::GetCapacityAtHome(const Data::UnitInfo& unitInfo) const {
    const auto isOwned = [](ModuleController* home) { return home->IsOwned().Value(); };
    if (!std::ranges::any_of(location.Get(unitInfo.HomeModuleId()), isOwned))
        return 0;
    const IParam* const capacity = TryGetCapacity(unitInfo.Group());
    return capacity ? Engine::ToInt(*capacity) : unitInfo.amountMax;
}

int UnitGroupsController::GetCapacityAtHome(const UnitsGroup& group) const {
    int capacity = 0;
    for (const auto& kind : Info().Get(&location.Id(), group))
        capacity += std::max(GetCapacityAtHome(*kind), GetCountPersistent(kind->Group()));
    return capacity;
}

int UnitGroupsController::GetCapacityRest(const Data::UnitInfo& unitInfo) const {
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

void UnitGroupsController::AddQuota(const UnitsGroup* group) {
    quotas.insert(group);
    OnQuotaAdded();
}

void UnitGroupsController::SumCapacityMax() {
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
                if (const Data::ParamEffect* const effect = module->Info().grades.back().TryGetSince(id))
                    maximum += effect->value;
        its.capacityMax->Set(maximum);
    }
}

void UnitGroupsController::Join(const UnitController& unit) {
    for (const UnitsGroup* const group : GroupsOf(unit)) {
        auto& places = groups.At(group).places;
        if (std::ranges::count(places, &unit))
            continue;
        const auto free = std::ranges::find(places, nullptr);
        free == places.end() ? places.push_back(&unit) : void(*free = &unit);
    }
}

void UnitGroupsController::Leave(const UnitController& unit) {
    for (const UnitsGroup* const group : GroupsOf(unit))
        std::ranges::replace(groups.At(group).places, &unit, nullptr);
}

int UnitGroupsController::GetGroupIndex(const UnitsGroup* group, const UnitController& unit) const {
    const Group* const found = groups.Find(group);
    if (!found)
        return 0;
    const auto place = std::ranges::find(found->places, &unit);
    return place == found->places.end() ? 0 : int(place - found->places.begin());
}

} // namespace Game::Controller
