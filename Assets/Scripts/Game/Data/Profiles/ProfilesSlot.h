// The characters that the player has taken into the album.
#pragma once

#include "Game/Data/Profiles/ProfileIds.h"
#include "engine/runtime/OrderedMap.h"
#include "packages/persistence/Slot.h"

namespace Game::Data {

class ProfilesSlot final : public Korvane::Persistence::Slot {
public:
    // In the order in which they were taken. Those that no longer exist are left out, but still counted.
    std::vector<ProfileId*> OwnedProfileIds() const;
    int OwnedProfilesCount() const { return int(ownedProfiles.Count()); }
    bool IsOwned(const ProfileId& profile) const { return ownedProfiles.Contains(profile.Name()); }
    // False when it was owned already.
    bool SetOwned(const ProfileId& profile);

    static void Describe(Engine::Description<ProfilesSlot>& d);

private:
    Engine::OrderedSet<std::string> ownedProfiles;
};

} // namespace Game::Data
