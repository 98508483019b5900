#include "Game/UI/Locations/LocationsModal.h"

#include "Game/Controller/Locations/LocationsController.h"
#include "Game/Data/Ids/UnitsGroup.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/UI/Locations/LocationCard.h"
#include "engine/runtime/Scope.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

void LocationsModal::OnStart() {
    for (const auto& info : locations->Info().All()) {
        if (!info->isListed)
            continue;
        Engine::Scope card(container);
        card.Instance(info);
        locationPrefab.Make(*locationsPlace, &card).Get<LocationCard>()->Follow(info);
    }
    const auto exitsCountParams = unitsGroup->GetExitsCountParamIds(true);
    if (!exitsCountParams.empty())
        exits.Watch(exitsCountParams[0], locations->OwnedLocations(), this, &LocationsModal::UpdateExitsCount);
}

void LocationsModal::UpdateExitsCount() {
    statisticsLabel->SetArgument(0, exits.Text());
}

void LocationsModal::Describe(Engine::Description<LocationsModal>& d) {
    d.Bases<Component>();
    d.Authored<&LocationsModal::statisticsLabel, &LocationsModal::unitsGroup, &LocationsModal::locationPrefab,
               &LocationsModal::locationsPlace>();
    d.Injected(&LocationsModal::container, &LocationsModal::locations);
}

} // namespace Game::UI
