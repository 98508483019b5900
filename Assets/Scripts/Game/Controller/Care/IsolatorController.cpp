#include "Game/Controller/Care/IsolatorController.h"

#include "Game/Controller/Battles/BattlesController.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Locations/LocationSlot.h"
#include "Game/Data/Units/CareInfos.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/Data/Units/UnitState.h"

namespace Game::Controller {

IsolatorController::IsolatorController(LocationController& location, UnitsController& units, BattlesController& battles,
                                       const Data::IsolatorInfo& info)
    : location(location), units(units), battles(battles), info(info) {
    units.OnUnitRemoved.AddListener(this, &IsolatorController::Isolate);
}

Engine::Task<> IsolatorController::StartAsync(Engine::CancellationToken) {
    if (!location.IsRegistrationFinished())
        co_await location.OnRegistrationFinished.Next();
    const auto modules = location.Get(info.moduleId);
    if (modules.empty())
        co_return;
    isolatorModule = modules.front();
    for (UnitController* const unit : units.Get(info.isolationGroup))
        if (unit->State()->HasModuleExpiration())
            ListenUnitRelease(*unit);
}

bool IsolatorController::IsIsolated(const UnitController& unit) const {
    return isolatorModule && unit.State()->GetModuleDescriptor() == isolatorModule->Descriptor();
}

std::vector<UnitController*> IsolatorController::IsolatedUnits() const {
    std::vector<UnitController*> isolated = units.Get(info.isolationGroup);
    std::erase_if(isolated, [this](const UnitController* unit) { return !IsIsolated(*unit); });
    return isolated;
}

// Only those who still belong to the location: others went home.
void IsolatorController::Isolate(UnitController* unit) {
    if (!isolatorModule || !unit->Info().Group()->IsWithin(*info.isolationGroup) || !battles.TryGet(*unit) ||
        units.IsRuntimeOnly(*unit))
        return;
    unit->State()->SetModule(isolatorModule->Descriptor(),
                             location.Slot().Time().Value() + unit->Info().IsolationDuration());
    ListenUnitRelease(*unit);
    OnUnitIsolated(unit, true);
}

// He is as hungry as before, and would brawl again before he has found the kitchen.
void IsolatorController::ListenUnitRelease(UnitController& unit) {
    unit.State()->ModuleChanged.AddListenerOnce(this, [this, &unit] {
        if (IsIsolated(unit))
            return;
        battles.KeepPeace();
        OnUnitIsolated(&unit, false);
    });
}

} // namespace Game::Controller
