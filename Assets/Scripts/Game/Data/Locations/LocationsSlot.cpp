/*
 * Keeps the owned locations as a reactive list of names, found again by comparing text.
 * TryOwnLocation looks first and refuses a location that is already there, so it adds no
 * duplicates.
 */
#include "Game/Data/Locations/LocationsSlot.h"

namespace Game::Data {

using LocationName = Korvane::Helpers::ReactiveValue<std::string>;

std::vector<LocationId*> LocationsSlot::GetOwnedLocations() const {
    std::vector<LocationId*> locations;
    // A name without an id is passed over but stays in the list, so the result can be shorter than
    // what is saved.
    for (const std::shared_ptr<LocationName>& name : ownedLocations)
        if (LocationId* const location = LocationIds::TryGet(name->Value()))
            locations.push_back(location);
    return locations;
}

std::shared_ptr<LocationName> LocationsSlot::Find(const LocationId& location) const {
    const auto found = std::find_if(ownedLocations.begin(), ownedLocations.end(),
                                    [&](const auto& name) { return name->Value() == location.Name(); });
    return found == ownedLocations.end() ? nullptr : *found;
}

bool LocationsSlot::TryOwnLocation(const LocationId& location) {
    if (IsOwnedLocation(location))
        return false;
    ownedLocations.Add(std::make_shared<LocationName>(location.Name()));
    return true;
}

bool LocationsSlot::TryDisavowLocation(const LocationId& location) {
    // Find hands over the list's own pointer, or null for a location that isn't owned.
    return ownedLocations.Remove(Find(location));
}

void LocationsSlot::Describe(Engine::Description<LocationsSlot>& d) {
    d.Bases<Slot>();
    d.Saved("OwnedLocations", &LocationsSlot::ownedLocations);
}

} // namespace Game::Data
