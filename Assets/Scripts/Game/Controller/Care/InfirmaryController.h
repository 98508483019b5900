// Sends units that are ill to the infirmary.
#pragma once

#include "Core/Controller.h"
#include "engine/runtime/Task.h"

namespace Game::Data {
class InfirmaryInfo;
class ParamId;
class RecoveryInfo;
} // namespace Game::Data

namespace Game::Controller {

class LocationController;
class ModuleController;
class NecessitiesController;
class UnitController;
class UnitNecessity;

class InfirmaryController final : public Core::Controller<Data::InfirmaryInfo> {
public:
    InfirmaryController(Data::InfirmaryInfo& info, LocationController& location, NecessitiesController& necessities,
                        const Data::RecoveryInfo& recovery);
    Engine::Task<> StartAsync(Engine::CancellationToken);

    // Whether the unit is ill.
    bool IsCritical(const UnitController& unit) const;

private:
    void ListenUnitNecessity(UnitNecessity* necessity);
    void FallIllAgain(const UnitNecessity& necessity) const;
    bool IsHealed(const UnitController& unit) const;

    LocationController& location;
    NecessitiesController& necessities;
    const Data::RecoveryInfo& recovery;
    std::vector<ModuleController*> infirmaryModules;
};

} // namespace Game::Controller
