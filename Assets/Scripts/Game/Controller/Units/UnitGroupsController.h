// The groups of a location's units: how many of each are there, how many may be, and how many have left. What counts
// for a group counts for those above it, too.
#pragma once

#include "Core/Controller.h"
#include "engine/runtime/Event.h"
#include "engine/runtime/OrderedMap.h"

#include <memory>
#include <set>
#include <vector>

namespace Game::Data {
class ParamId;
class UnitId;
class UnitInfo;
class UnitsGroup;
class UnitsInfo;
} // namespace Game::Data

namespace Game::Controller {

class IParam;
class IParamsContainer;
class LocationController;
class UnitController;

class UnitGroupsController final : public Core::Controller<Data::UnitsInfo> {
public:
    UnitGroupsController(Data::UnitsInfo& info, LocationController& location, IParamsContainer& params);
    ~UnitGroupsController() override;

    // Units that belong to the location.
    int GetCountPersistent(const Data::UnitsGroup* group) const;
    IParam* TryGetCountPersistent(const Data::UnitsGroup* group) const;
    // With those who are there only for now.
    int GetCountAll(const Data::UnitsGroup* group) const;

    // Units that have left.
    IParam* TryGetExitsCount(const Data::UnitsGroup* group) const;
    void AddExitsCount(const Data::UnitId* kind, int delta);

    int GetCapacity(const Data::UnitsGroup* group) const;
    // Without what the groups below it have.
    int GetCapacityIsolated(const Data::UnitsGroup* group) const;
    // How many more of that kind may come; 0 or less when it is full.
    int GetCapacityRest(const Data::UnitInfo& unitInfo) const;
    // How many of that kind the location has work for: none while no home of theirs is there.
    int GetCapacityAtHome(const Data::UnitInfo& unitInfo) const;
    // The same of all kinds of that group. Whoever works there before he has a home counts, too.
    int GetCapacityAtHome(const Data::UnitsGroup& group) const;
    // A mock is the parameter of a group that names none: nobody changes it.
    IParam* TryGetCapacity(const Data::UnitsGroup* group, bool allowMock = false) const;
    // The capacity with all modules of the location at their highest grades, once they are known.
    IParam* TryGetCapacityMax(const Data::UnitsGroup* group) const;

    // Groups that may take in one more than they otherwise could.
    const std::set<const Data::UnitsGroup*>& Quotas() const { return quotas; }
    void AddQuota(const Data::UnitsGroup* group);
    Engine::Event<> OnQuotaAdded;
    // False when the group has none.
    bool TakeQuota(const Data::UnitsGroup* group) { return quotas.erase(group) > 0; }

    // A unit that comes joins its group and those above, and gets the lowest index that is free in each.
    void Join(const UnitController& unit);
    void Leave(const UnitController& unit);
    int GetGroupIndex(const Data::UnitsGroup* group, const UnitController& unit) const;

private:
    struct Group {
        IParam *count = nullptr, *capacity = nullptr, *exitsCount = nullptr;
        IParam* capacityMax = nullptr;             // none when nothing describes it
        std::vector<const UnitController*> places; // a unit's place is its index in the group
    };

    void AddGroup(Data::UnitsGroup& group);
    IParam* JoinParams(const Data::UnitsGroup& group, Data::ParamId* Data::UnitsGroup::*id, IParam* Group::*param);
    IParam* TryGet(const Data::UnitsGroup* group, IParam* Group::*param) const;
    void SumCapacityMax();

    LocationController& location;
    IParamsContainer& params;
    Engine::OrderedMap<const Data::UnitsGroup*, Group> groups; // lower ones first
    std::vector<std::shared_ptr<IParam>> mocks;
    std::set<const Data::UnitsGroup*> quotas;
};

} // namespace Game::Controller
