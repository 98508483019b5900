// Whoever falls in a brawl cools off in the isolator for some hours of the location's clock, and comes back then.
#pragma once

#include "engine/runtime/Event.h"
#include "engine/runtime/Task.h"

namespace Game::Data {
class IsolatorInfo;
}

namespace Game::Controller {

class BattlesController;
class LocationController;
class ModuleController;
class UnitController;
class UnitsController;

class IsolatorController final : public Engine::Trackable {
public:
    // Make it before any brawl begins: it has to hear of the fallen before their brawl does, which may end with them.
    IsolatorController(LocationController& location, UnitsController& units, BattlesController& battles,
                       const Data::IsolatorInfo& info);
    Engine::Task<> StartAsync(Engine::CancellationToken);

    // None where there is no isolator: then nobody is taken in.
    ModuleController* IsolatorModule() const { return isolatorModule; }
    std::vector<UnitController*> IsolatedUnits() const;
    // Is taken in (true), or has left.
    Engine::Event<UnitController*, bool> OnUnitIsolated;

private:
    bool IsIsolated(const UnitController& unit) const;
    void Isolate(UnitController* unit);
    void ListenUnitRelease(UnitController& unit);

    LocationController& location;
    UnitsController& units;
    BattlesController& battles;
    const Data::IsolatorInfo& info;
    ModuleController* isolatorModule = nullptr;
};

} // namespace Game::Controller
