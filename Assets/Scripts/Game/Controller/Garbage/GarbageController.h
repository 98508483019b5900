// The garbage of a location. As long as the player looks at it, its guests leave something behind every now and then;
// the more lies about, the faster their needs run low. The scene shows the pieces and has them cleaned.
#pragma once

#include "Game/Data/Params/ParamEffect.h"
#include "engine/runtime/DateTime.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

namespace Game::Data {
class GarbageInfo;
class GarbageItemInfo;
class GarbageRecord;
class UnitsInfo;
} // namespace Game::Data

namespace Game::Controller {

class IParam;
class LocationController;
class NecessitiesController;
class ScheduleController;
class UnitGroupsController;

class GarbageController final : public Engine::Trackable {
public:
    GarbageController(Data::GarbageRecord& slot, const Data::GarbageInfo& info, const Data::UnitsInfo& unitsInfo,
                      const LocationController& location, ScheduleController& schedule,
                      const UnitGroupsController& groups, NecessitiesController& necessities);

    // How many pieces lie about. Who cleans one takes it away here.
    Korvane::Helpers::ReactiveValue<int>& GarbageCount() const;
    // By the location's clock.
    Engine::TimeSpan CleanDuration() const;
    Engine::Event<> OnGarbageSpawned;

    // Whether time counts towards the next piece.
    bool IsEnabled() const { return isEnabled; }
    void SetEnabled(bool enabled);

private:
    void Update(Engine::TimeSpan delta);
    void UpdateEffects(int count);

    Data::GarbageRecord& slot;
    std::shared_ptr<const Data::GarbageItemInfo> info; // none: the location stays clean
    const LocationController& location;
    ScheduleController& schedule;
    NecessitiesController& necessities;

    const IParam *generatorsCurrent, *generatorsMax; // none: counts as 1
    int collectorsMax = 1;
    Data::ParamEffects effects; // in force
    Engine::TimeSpan sinceLastSpawn;
    bool isEnabled = false;
};

} // namespace Game::Controller
