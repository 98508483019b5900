// The units of one location: who is there, how many of each group there are and may be, and what they bring and cost.
//
// A persisted unit belongs to the location: it is saved, counts, and has its effects there. A runtime-only one, such as
// a guest who hasn't registered yet, is gone after a restart.
#pragma once

#include "Core/Controller.h"
#include "Core/Manager.h"
#include "Core/Utils/IndicesPool.h"
#include "engine/runtime/Task.h"

#include <set>

namespace Core {
template <class TMessage>
class IMessageSender;
}
namespace Engine {
class TimeSpan;
}
namespace Game::Data {
class GameMessage;
class NecessitiesInfo;
class ParamEffects;
class ParamId;
class UnitDescriptor;
class UnitId;
class UnitIncomeMessage;
class UnitInfo;
class UnitsGroup;
class UnitsInfo;
class UnitsSlot;
struct ParamEffect;
} // namespace Game::Data

namespace Game::Controller {

class IParam;
class IParamsContainer;
class LocationController;
class ModuleController;
class ScheduleController;
class UnitController;

class UnitsController final : public Core::Controller<Data::UnitsInfo, Data::UnitsSlot>,
                              public Core::IManager<UnitController> {
public:
    UnitsController(Data::UnitsInfo& info, Data::UnitsSlot& slot, LocationController& location,
                    IParamsContainer& params, ScheduleController& schedule,
                    const Data::NecessitiesInfo& necessitiesInfo,
                    Core::IMessageSender<Data::GameMessage>& gameMessenger);
    ~UnitsController() override;
    // Waits until the location knows its modules; then come the saved units, or the first ones.
    Engine::Task<> StartAsync(Engine::CancellationToken);

    // Kind by kind, each in the order in which its units came.
    std::vector<UnitController*> All() const;
    std::vector<UnitController*> Get(const Data::UnitId* kind) const;
    // Of the group and of those below it.
    std::vector<UnitController*> Get(const Data::UnitsGroup* group) const;
    // The unit beside this one for somebody who leafs through a group: 1 is the next, -1 the one before. After the last
    // comes the first. None for a unit that isn't among them, or that is alone.
    UnitController* TryGetSequent(const UnitController& unit, int step, const Data::UnitsGroup* group,
                                  bool allowRuntimeOnly) const;
    // The lowest number that was free in the group when the unit came.
    int GetGroupIndex(const Data::UnitsGroup* group, const UnitController& unit) const;

    // Does nothing for a kind that the location doesn't know. A persisted unit is there as if it had been always:
    // nothing is earned and no message is sent.
    void Add(Data::UnitId* kind, bool persist);
    // Without unpersisting the unit only leaves the scene, and stays one of the location.
    void Remove(UnitController& unit, bool unpersist = true, bool isSilent = false);
    // The last one of that kind.
    void Remove(const Data::UnitId* kind);
    Engine::Event<UnitController*> OnUnitAdded, OnUnitWillRemove, OnUnitRemoved;

    bool IsRuntimeOnly(const UnitController& unit) const { return runtimeOnlyUnits.contains(&unit); }
    bool IsPersisted(const UnitController& unit) const { return !IsRuntimeOnly(unit); }
    // The unit enters: it pays or costs what its kind does, and is saved from now on.
    void Persist(UnitController& unit);
    // The unit gives up its place. A silent exit, such as a death, isn't counted as one.
    void Unpersist(UnitController& unit, bool isSilent);
    Engine::Event<UnitController*, bool> OnUnitPersisted;
    Engine::Event<UnitController*> OnUnitSilentUnpersisted;
    // The first of its kind in the whole game.
    Engine::Event<UnitController*> OnUnitPresented;
    // Raises what units pay when they leave; 0.1 is 10 percent more.
    void AddExitRate(const Data::ParamEffect& rate);
    void RemoveExitRate(const Data::ParamEffect& rate);

    // Counts of a group always include those below it.
    int GetCountPersistent(const Data::UnitsGroup* group) const;
    int GetCountAll(const Data::UnitsGroup* group) const;
    int GetCountAll(const Data::UnitId* kind) const;
    // How many of the location's kinds the player has ever had.
    int GetCountPresented(const Data::UnitsGroup* group) const;
    IParam* TryGetCountPersistent(const Data::UnitsGroup* group) const;
    IParam* TryGetExitsCount(const Data::UnitsGroup* group) const;
    void AddExitsCount(const Data::UnitId* kind, int delta);

    int GetCapacity(const Data::UnitsGroup* group) const;
    // Without what the groups below it have.
    int GetCapacityIsolated(const Data::UnitsGroup* group) const;
    // How many more of that kind may come; 0 or less when it is full.
    int GetCapacityRest(const Data::UnitInfo& unitInfo) const;
    // A mock is the parameter of a group that names none: nobody changes it.
    IParam* TryGetCapacity(const Data::UnitsGroup* group, bool allowMock = false) const;
    // The capacity with all modules of the location at their highest grades.
    IParam* TryGetCapacityMax(const Data::UnitsGroup* group) const;

    // Groups that may take in one more than they otherwise could.
    const std::set<const Data::UnitsGroup*>& Quotas() const { return quotas; }
    void AddQuota(const Data::UnitsGroup* group) { quotas.insert(group); }
    // False when the group has none.
    bool TakeQuota(const Data::UnitsGroup* group) { return quotas.erase(group) > 0; }

    std::vector<UnitController*> Managed() const override { return All(); }
    Engine::Event<UnitController*>& OnAdded() override { return OnUnitAdded; }
    Engine::Event<UnitController*>& OnRemoved() override { return OnUnitRemoved; }

private:
    struct Kind {
        Core::IndicesPool indices;
        std::vector<std::shared_ptr<UnitController>> units;
    };
    struct Group {
        IParam *count = nullptr, *capacity = nullptr, *exitsCount = nullptr;
        IParam* capacityMax = nullptr;             // none when nothing describes it
        std::vector<const UnitController*> places; // a unit's place is its index in the group
    };

    // Groups.
    void AddGroup(Data::UnitsGroup& group);
    IParam* JoinParams(const Data::UnitsGroup& group, Data::ParamId* Data::UnitsGroup::*id, IParam* Group::*param);
    IParam* TryGet(const Data::UnitsGroup* group, IParam* Group::*param) const;
    void SumCapacityMax();

    // The beginning.
    void RestoreUnits();
    void GiveInitialUnits();
    void GiveInitialUnits(const Data::UnitInfo& unitInfo);
    Engine::Task<> ComeWithHome(std::shared_ptr<const Data::UnitInfo> unitInfo, ModuleController* home);
    void Update(Engine::TimeSpan deltaTime);

    void Add(const Data::UnitDescriptor& descriptor, std::shared_ptr<const Data::UnitInfo> unitInfo, bool persist);
    std::shared_ptr<UnitController> Find(const UnitController& unit) const;
    Data::ParamEffects StayEffects(const UnitController& unit) const;
    Data::ParamEffects WithIncomeMultipliers(const Data::ParamEffects& effects) const;
    Data::ParamEffects ExitEffects(const UnitController& unit) const;
    void SendIncome(Data::UnitIncomeMessage* message, const Data::ParamEffects& effects);

    LocationController& location;
    IParamsContainer& params;
    ScheduleController& schedule;
    const Data::NecessitiesInfo& necessitiesInfo;
    Core::IMessageSender<Data::GameMessage>& gameMessenger;

    Engine::OrderedMap<const Data::UnitId*, Kind> kinds;
    std::set<const UnitController*> runtimeOnlyUnits;
    Engine::OrderedMap<const Data::UnitsGroup*, Group> groups; // lower ones first
    std::vector<std::shared_ptr<IParam>> mocks;
    std::set<const Data::UnitsGroup*> quotas;
    std::vector<Data::ParamEffect> exitRates;
};

} // namespace Game::Controller
