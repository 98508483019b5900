#include "Game/UI/Profiles/LocationProfiles.h"

#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/Data/Profiles/ProfilesInfo.h"
#include "engine/canvas/Icon.h"
#include "packages/helpers/Extensions/ExtensionsObject.h"

#include <set>

namespace Game::UI {

void LocationProfiles::OnStart() {
    std::set<const Data::ProfileId*> known;
    const Data::LocationId* earlier = locationInfo->id;
    while ((earlier = locationsInfo->TryGetPrevious(earlier)))
        for (const auto& row : profilesInfo->GetProfileInfos(earlier))
            known.insert(row->profile);

    std::vector<Engine::Icon*> icons;
    int count = 0;
    for (const auto& row : profilesInfo->GetProfileInfos(locationInfo->id))
        if (row->common && !known.contains(row->profile))
            Korvane::Helpers::GetChildOrClone(*profileIconsPlace->Area().Parent(), count++, icons)
                ->SetName(row->common->icon);
}

void LocationProfiles::Describe(Engine::Description<LocationProfiles>& d) {
    d.Bases<Component>();
    d.Authored<&LocationProfiles::profileIconsPlace>();
    d.Injected(&LocationProfiles::locationsInfo, &LocationProfiles::locationInfo, &LocationProfiles::profilesInfo);
}

} // namespace Game::UI
