// The locations of the game: which of them the player owns, which one is shown, and which may be taken next because the
// one before has come far enough.
#pragma once

#include "Core/Controller.h"
#include "engine/runtime/OrderedMap.h"
#include "engine/runtime/Task.h"
#include "packages/helpers/Reactive/ReactivePlayerPref.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

#include <set>
#include <vector>

namespace Engine {
class Scope;
}
namespace Korvane::Persistence {
class Storage;
}
namespace Game::Data {
class LocationId;
class LocationsInfo;
class LocationsSlot;
} // namespace Game::Data

namespace Game::Controller {

class LocationController;
class RootModuleController;

class LocationsController : public Core::Controller<Data::LocationsInfo, Data::LocationsSlot> {
public:
    // Makes the controllers of all owned locations; the first location is always owned.
    LocationsController(Data::LocationsInfo& info, Data::LocationsSlot& slot, Korvane::Persistence::Storage& storage,
                        Engine::Scope& scope);

    // The shown location. Remembered from run to run.
    Korvane::Helpers::IReadOnlyReactive<LocationController*>& CurrentLocation() { return currentLocation; }
    // False when there is no such location or no scene for it. One that isn't owned leads to the first location.
    bool TrySetLocation(const Data::LocationId& id);

    // Every location that was owned in this run, in the order in which it came.
    std::vector<LocationController*> OwnedLocations() const;
    // None when the location wasn't owned in this run.
    LocationController* TryGetOwned(const Data::LocationId& id) const;
    bool IsOwned(const Data::LocationId& id) const;
    void Own(Data::LocationId& id);
    // The location goes on in this run, but is no longer the player's.
    void Disavow(const Data::LocationId& id);
    Engine::Event<LocationController*> OnLocationOwned, OnLocationDisowned;

    // Whether the location before has reached what is required, and whether this one is therefore on offer.
    bool IsPreviousRequirementSatisfied(const Data::LocationId& id) const;
    bool IsVacant(const Data::LocationId& id) const { return vacantLocationIds.contains(&id); }
    bool IsAvailable(const Data::LocationId& id) const { return IsVacant(id) || IsOwned(id); }
    const std::set<const Data::LocationId*>& VacantLocationIds() const { return vacantLocationIds; }
    Engine::Event<const Data::LocationId*, bool> OnLocationPreviousRequirementSatisfied, OnLocationVacanted;

private:
    struct Owned {
        std::shared_ptr<Engine::Scope> scope;
        LocationController* controller;
    };

    LocationController* AddOwned(const Data::LocationId& id);
    void ShareParams(RootModuleController& root) const;
    Engine::Task<> WatchForNext(LocationController& location);
    void CheckRequirement(const Data::LocationId& next, double previousAmount);
    void CheckVacancy(const Data::LocationId* id, bool);
    void ShowLocation(const std::string& name);

    Korvane::Persistence::Storage& storage;
    Engine::Scope& scope;
    Korvane::Helpers::ReactivePlayerPrefString currentLocationName{"LocationsController::CurrentLocation", ""};
    Korvane::Helpers::ReactiveValue<LocationController*> currentLocation;
    Engine::OrderedMap<const Data::LocationId*, Owned> ownedLocations;
    std::set<const Data::LocationId*> previousRequirementSatisfied, vacantLocationIds;
};

} // namespace Game::Controller
