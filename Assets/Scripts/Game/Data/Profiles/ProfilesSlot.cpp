#include "Game/Data/Profiles/ProfilesSlot.h"

namespace Game::Data {

std::vector<ProfileId*> ProfilesSlot::OwnedProfileIds() const {
    std::vector<ProfileId*> ids;
    for (const std::string& name : ownedProfiles)
        if (ProfileId* const id = ProfileIds::TryGet(name))
            ids.push_back(id);
    return ids;
}

bool ProfilesSlot::SetOwned(const ProfileId& profile) {
    if (!ownedProfiles.Add(profile.Name()))
        return false;
    SetDirty();
    return true;
}

void ProfilesSlot::Describe(Engine::Description<ProfilesSlot>& d) {
    d.Bases<Slot>();
    d.Saved("OwnedProfiles", &ProfilesSlot::ownedProfiles);
}

} // namespace Game::Data
