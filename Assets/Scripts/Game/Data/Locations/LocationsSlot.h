// The locations that the player owns.
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "packages/helpers/Reactive/ReactiveList.h"
#include "packages/persistence/Slot.h"

namespace Game::Data {

class LocationsSlot final : public Korvane::Persistence::Slot {
public:
    // Their names, in the order in which they were won.
    Korvane::Helpers::ReactiveList<Korvane::Helpers::ReactiveValue<std::string>> ownedLocations;

    std::vector<LocationId*> GetOwnedLocations() const;
    bool IsOwnedLocation(const LocationId& location) const { return Find(location) != nullptr; }
    // False when nothing changes.
    bool TryOwnLocation(const LocationId& location);
    bool TryDisavowLocation(const LocationId& location);

    static void Describe(Engine::Description<LocationsSlot>& d);

private:
    std::shared_ptr<Korvane::Helpers::ReactiveValue<std::string>> Find(const LocationId& location) const;
};

} // namespace Game::Data
