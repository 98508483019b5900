// Which characters the player can meet: each belongs to a location, and some wait for a room there. Those that he has
// taken into his album stay.
#pragma once

#include "Core/Controller.h"
#include "Game/Controller/Profiles/ProfileAvailability.h"
#include "Game/Data/Profiles/ProfileIds.h"
#include "engine/runtime/OrderedMap.h"

namespace Game::Data {
class LocationsInfo;
class ProfilesInfo;
class ProfilesSlot;
} // namespace Game::Data

namespace Game::Controller {

class LocationController;
class LocationsController;

class ProfilesAvailabilityController final : public Core::Controller<Data::ProfilesInfo, Data::ProfilesSlot> {
public:
    ProfilesAvailabilityController(Data::ProfilesInfo& info, Data::ProfilesSlot& slot, LocationsController& locations,
                                   const Data::LocationsInfo& locationsInfo);

    using Availabilities = Engine::OrderedMap<Data::ProfileId*, ProfileAvailability>;
    const Availabilities& All() const { return availabilities; }
    std::vector<Data::ProfileId*> AvailableProfileIds() const;
    int AvailableProfilesCount() const { return int(AvailableProfileIds().size()); }
    int OwnedProfilesCount() const;
    int ProfilesCount() const { return int(availabilities.Count()); }
    // Unavailable for none and for a profile that nobody knows.
    ProfileAvailability GetAvailability(Data::ProfileId* profile) const;
    Engine::Event<Data::ProfileId*, ProfileAvailability> OnAvailabilityChanged;

    // Takes it into the album.
    void SetOwned(Data::ProfileId& profile);

private:
    void Check(Data::ProfileId* profile);
    // As far as the locations say; it is checked again when that may have changed.
    ProfileAvailability Find(Data::ProfileId* profile);

    LocationsController& locations;
    const Data::LocationsInfo& locationsInfo;
    Availabilities availabilities;
};

} // namespace Game::Controller
