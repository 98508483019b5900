#include "Game/UI/Locations/ReformedModals.h"

#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Locations/LocationsController.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/Data/Units/UnitsInfo.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/Text.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

void ReformedCard::Follow(const Data::UnitsGroupInfo& group,
                          const std::vector<Controller::LocationController*>& places) {
    unitsGroupInfo = &group;
    locations = places;
}

void ReformedCard::OnStart() {
    titleLabel->SetID(unitsGroupInfo->group->ToLocalizationId());
    icon->SetName(unitsGroupInfo->icon);
    exits.Watch(unitsGroupInfo->group->exitsCountParam, locations, this, &ReformedCard::UpdateExitsCount);
}

void ReformedCard::UpdateExitsCount() {
    countLabel->SetText(exits.Text());
}

void ReformedModal::Show(const Data::LocationId* kinds, const std::vector<Controller::LocationController*>& places) {
    for (const auto& unit : units->Get(kinds, *includeGroup))
        if (!excludeGroup || !unit->IsWithin(*excludeGroup))
            unitCardPrefab.Make(*unitCardsPlace).Get<ReformedCard>()->Follow(*unit->groupInfo, places);
    exits.Watch(includeGroup->exitsCountParam, places, this, &ReformedModal::UpdateTotal);
}

void ReformedModal::UpdateTotal() {
    totalCountLabel->SetText(exits.Text());
}

void ReformedAllLocationsModal::OnStart() {
    const auto owned = locations->OwnedLocations();
    Show(&owned.at(0)->Id(), owned);
}

void ReformedLocationModal::OnStart() {
    titleLabel->SetID(locationInfo->id->ToLocalizationId());
    descriptionLabel->SetID(locationInfo->id->ToLocalizationDescriptionId());
    Controller::LocationController* const location = locations->TryGetOwned(*locationInfo->id);
    Show(locationInfo->id, location ? std::vector{location} : std::vector<Controller::LocationController*>());
}

void ReformedCard::Describe(Engine::Description<ReformedCard>& d) {
    d.Bases<Component>();
    d.Authored<&ReformedCard::titleLabel, &ReformedCard::icon, &ReformedCard::countLabel>();
}
void ReformedModal::Describe(Engine::Description<ReformedModal>& d) {
    d.Bases<Component>();
    d.Authored<&ReformedModal::totalCountLabel, &ReformedModal::includeGroup, &ReformedModal::excludeGroup,
               &ReformedModal::unitCardPrefab, &ReformedModal::unitCardsPlace>();
    d.Injected(&ReformedModal::locations, &ReformedModal::units);
}
void ReformedLocationModal::Describe(Engine::Description<ReformedLocationModal>& d) {
    d.Bases<ReformedModal>();
    d.Authored<&ReformedLocationModal::titleLabel, &ReformedLocationModal::descriptionLabel>();
    d.Injected(&ReformedLocationModal::locationInfo);
}

} // namespace Game::UI
