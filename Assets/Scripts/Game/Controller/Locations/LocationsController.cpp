/*
 * Turns the saved list of owned locations into live controllers, each built in a scope of its own,
 * and tracks which one is shown. Where a location has a successor and a required parameter is set,
 * it watches that parameter; CheckRequirement compares the amount with the successor's row, and
 * CheckVacancy turns the result into an offer. Own and Disavow change the slot first and raise
 * their events only when it accepted the change. The sets compare ids by address, so callers must
 * pass the shared id object, not a copy.
 */
#include "Game/Controller/Locations/LocationsController.h"

#include "Core/Time/TimeController.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/RootModuleController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Data/Locations/LocationSlot.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/Data/Locations/LocationsSlot.h"
#include "Game/Data/Modules/ModulesInfo.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "engine/runtime/FrameLoop.h"
#include "engine/runtime/Scope.h"
#include "engine/scene/Scene.h"
#include "packages/persistence/State.h"
#include "packages/persistence/Storage.h"

namespace Game::Controller {

using Data::LocationId;

LocationsController::LocationsController(Data::LocationsInfo& info, Data::LocationsSlot& slot,
                                         Korvane::Persistence::Storage& storage, Engine::Scope& scope)
    : Controller(info, slot), storage(storage), scope(scope) {
    // Attached before any location is added, because the watches that AddOwned starts can raise
    // this event and CheckVacancy has to hear it.
    OnLocationPreviousRequirementSatisfied.AddListener(this, &LocationsController::CheckVacancy);
    slot.TryOwnLocation(*info.InitialLocationId());
    for (const LocationId* const id : slot.GetOwnedLocations())
        AddOwned(*id);
    currentLocationName.Watch(this, &LocationsController::ShowLocation);
}

// Both checks come before the name is stored, so a refused id changes neither the stored name nor
// the shown location. An id that passes but isn't owned is stored all the same and still gives
// true.
bool LocationsController::TrySetLocation(const LocationId& id) {
    if (!Info().TryGet(&id) || !Engine::Scenes::Exists(id.Name()))
        return false;
    currentLocationName.Set(id.Name());
    ShowLocation(id.Name()); // also when the player asked for it before it was theirs
    return true;
}

void LocationsController::ShowLocation(const std::string& name) {
    const LocationId* const id = Data::LocationIds::TryGet(name);
    LocationController* location = id ? TryGetOwned(*id) : nullptr;
    // An unknown name and a location that isn't owned both end here; if even the first location
    // has no controller, the shown one stays as it is.
    if (!location)
        location = TryGetOwned(*Info().InitialLocationId());
    if (location)
        currentLocation.Set(location);
}

std::vector<LocationController*> LocationsController::OwnedLocations() const {
    std::vector<LocationController*> locations;
    for (const auto& [id, owned] : ownedLocations)
        locations.push_back(owned.controller);
    return locations;
}

LocationController* LocationsController::TryGetOwned(const LocationId& id) const {
    const Owned* const owned = ownedLocations.Find(&id);
    return owned ? owned->controller : nullptr;
}

bool LocationsController::IsOwned(const LocationId& id) const {
    return Slot().IsOwnedLocation(id);
}

void LocationsController::Own(LocationId& id) {
    if (!Slot().TryOwnLocation(id))
        return;
    // One that was given up in this run is still there.
    LocationController* const present = TryGetOwned(id);
    LocationController* const location = present ? present : AddOwned(id);
    if (!location)
        return;
    // It leaves the offer without OnLocationVacanted; listeners learn of it from OnLocationOwned.
    // The satisfied requirement stays noted.
    vacantLocationIds.erase(&id);
    OnLocationOwned(location);
}

void LocationsController::Disavow(const LocationId& id) {
    LocationController* const location = TryGetOwned(id);
    if (location && Slot().TryDisavowLocation(id))
        OnLocationDisowned(location);
}

LocationController* LocationsController::AddOwned(const LocationId& id) {
    const Data::LocationsInfo::Row row = Info().TryGet(&id);
    // A location that is saved as owned but has no row in the table gets no controller.
    if (!row)
        return nullptr;
    Korvane::Persistence::State& state = *storage.GetState();
    const auto locationSlot = state.Get<Data::LocationSlot>(id.Name());
    locationSlot->SetTimeSlot(state.Get<Data::LocationTimeSlot>(id.Name() + "Time"));

    const auto locationScope = Engine::Make<Engine::Scope>(&scope);
    locationScope->Instance(*row->id);
    locationScope->Instance(row);
    locationScope->Instance(locationSlot);
    locationScope->Single<RootModuleController>();
    locationScope->Single<LocationController>();
    // Comes before the location controller is made, so that it receives a root that already has
    // the shared parameters. The entry in ownedLocations is added later still, so the first
    // location doesn't find itself here and shares nothing with itself.
    ShareParams(locationScope->Get<RootModuleController>());
    LocationController& location = locationScope->Get<LocationController>();
    ownedLocations.Add(&id, Owned{locationScope, &location});
    WatchForNext(location).Forget();
    return &location;
}

// What belongs to the whole game is kept by the first location, and the others know it too.
void LocationsController::ShareParams(RootModuleController& root) const {
    const LocationController* const first = TryGetOwned(*Info().InitialLocationId());
    if (!first)
        return;
    for (const Data::ParamId* const id : Info().sharedParams)
        if (const std::shared_ptr<IParam>* const shared = first->RootModule().Params().Find(id))
            root.AddParam(*shared);
}

bool LocationsController::IsPreviousRequirementSatisfied(const LocationId& id) const {
    return previousRequirementSatisfied.contains(&id);
}

Engine::Task<> LocationsController::WatchForNext(LocationController& location) {
    const Data::ParamId* const paramId = Info().requirePreviousParamId;
    const LocationId* const next = Info().TryGetNext(&location.Id());
    if (!next || !paramId)
        co_return;
    // Others may give the location that parameter later.
    while (!location.Params().TryGetParam(paramId))
        co_await Engine::NextFrame();
    location.Params().TryGetParam(paramId)->Watch(this,
                                                  [this, next](double amount) { CheckRequirement(*next, amount); });
}

void LocationsController::CheckRequirement(const LocationId& next, double previousAmount) {
    const Data::LocationsInfo::Row row = Info().TryGet(&next);
    if (!row) // a new table has dropped it
        return;
    // With a required amount of 100, 99 withdraws an earlier success, 100 reports success, and 150
    // after that reports nothing because the id is already in the set. A next location that was
    // owned in this run isn't reported even after it was given up, since its controller still
    // exists.
    if (previousAmount < row->requirePreviousParamAmount) {
        if (previousRequirementSatisfied.erase(&next))
            OnLocationPreviousRequirementSatisfied(&next, false);
    } else if (!TryGetOwned(next) && !IsOwned(next) && previousRequirementSatisfied.insert(&next).second) {
        OnLocationPreviousRequirementSatisfied(&next, true);
    }
}

void LocationsController::CheckVacancy(const LocationId* id, bool) {
    const Data::LocationsInfo::Row row = Info().TryGet(id);
    if (row && !row->isListed)
        return;
    const bool isVacant = previousRequirementSatisfied.contains(id);
    // The flag in the event is ignored; the set, which was changed before the event, decides.
    // Insert and erase also tell whether anything changed: when Own has already taken the id out,
    // a later drop of the amount raises no second event.
    if (isVacant ? vacantLocationIds.insert(id).second : vacantLocationIds.erase(id) > 0)
        OnLocationVacanted(id, isVacant);
}

} // namespace Game::Controller
