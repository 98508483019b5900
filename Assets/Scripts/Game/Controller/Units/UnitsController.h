// The units of one location: who is there, who comes and who leaves.
//
// A persisted unit belongs to the location: it is saved, counts, and has its effects there. A runtime-only one, such as
// a guest who hasn't registered yet, is gone after a restart.
#pragma once

#include "Core/Controller.h"
#include "Core/Manager.h"
#include "Core/Pools/IndicesPool.h"
#include "engine/runtime/Task.h"

#include <set>

namespace Engine {
class TimeSpan;
}
namespace Game::Data {
class NecessitiesInfo;
class UnitDescriptor;
class UnitId;
class UnitInfo;
class UnitsGroup;
class UnitsInfo;
class UnitsRecord;
class UnitsSlot;
} // namespace Game::Data

namespace Game::Controller {

class LocationController;
class ModuleController;
class ScheduleController;
class UnitController;
class UnitGroupsController;
class UnitIncomesController;

enum class UnitExit {
    Counted,     // it leaves the location, pays, and is counted
    Silent,      // it is carried away or runs off: neither
    OfSceneOnly, // it can't be seen any more, but stays one of the location
};

class UnitsController final : public Core::Controller<Data::UnitsInfo, Data::UnitsSlot>,
                              public Core::IManager<UnitController> {
public:
    UnitsController(Data::UnitsInfo& info, Data::UnitsSlot& slot, Data::UnitsRecord& saved,
                    LocationController& location, ScheduleController& schedule,
                    const Data::NecessitiesInfo& necessitiesInfo, UnitGroupsController& groups,
                    UnitIncomesController& incomes);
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
    // Whether it has been here longer than all others of its kind, and none of its group has ever left.
    bool IsPioneer(const UnitController& unit) const;
    int GetCountAll(const Data::UnitId* kind) const { return int(Get(kind).size()); }
    // How many of the location's kinds the player has ever had.
    int GetCountPresented(const Data::UnitsGroup* group) const;

    // Does nothing for a kind that the location doesn't know. A persisted unit is there as if it had been always:
    // nothing is earned and no message is sent.
    void Add(Data::UnitId* kind, bool persist);
    void Remove(UnitController& unit, UnitExit exit = UnitExit::Counted);
    // The last one of that kind.
    void Remove(const Data::UnitId* kind);
    Engine::Event<UnitController*> OnUnitAdded, OnUnitWillRemove, OnUnitRemoved;

    bool IsRuntimeOnly(const UnitController& unit) const { return runtimeOnlyUnits.contains(&unit); }
    bool IsPersisted(const UnitController& unit) const { return !IsRuntimeOnly(unit); }
    // The unit enters: it pays or costs what its kind does, and is saved from now on.
    void Persist(UnitController& unit);
    // The unit gives up its place. A silent exit isn't counted as one, and pays nothing.
    void Unpersist(UnitController& unit, bool isSilent);
    Engine::Event<UnitController*, bool> OnUnitPersisted;
    Engine::Event<UnitController*> OnUnitSilentUnpersisted;
    // The first of its kind in the whole game.
    Engine::Event<UnitController*> OnUnitPresented;

    std::vector<UnitController*> Managed() const override { return All(); }
    Engine::Event<UnitController*>& OnAdded() override { return OnUnitAdded; }
    Engine::Event<UnitController*>& OnRemoved() override { return OnUnitRemoved; }

private:
    struct Kind {
        Core::IndicesPool indices;
        std::vector<std::shared_ptr<UnitController>> units;
    };

    // The beginning.
    void RestoreUnits();
    void GiveInitialUnits();
    void GiveInitialUnits(const Data::UnitInfo& unitInfo);
    Engine::Task<> ComeWithHome(std::shared_ptr<const Data::UnitInfo> unitInfo, ModuleController* home);
    void Update(Engine::TimeSpan deltaTime);
    void FindChanging();

    void Add(const Data::UnitDescriptor& descriptor, std::shared_ptr<const Data::UnitInfo> unitInfo, bool persist);
    std::shared_ptr<UnitController> Find(const UnitController& unit) const;

    Data::UnitsRecord& saved;
    LocationController& location;
    ScheduleController& schedule;
    const Data::NecessitiesInfo& necessitiesInfo;
    UnitGroupsController& groups;
    UnitIncomesController& incomes;

    Engine::OrderedMap<const Data::UnitId*, Kind> kinds;
    std::set<const UnitController*> runtimeOnlyUnits;
    // Those whom the clock changes: they are looked for when somebody has come or gone, or begun or ended to change.
    std::vector<Engine::Ref<UnitController>> changing;
    bool isChangingKnown = false;
};

} // namespace Game::Controller
