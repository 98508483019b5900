#include "Game/UI/Locations/LocationCard.h"
#include "Game/UI/Locations/LocationParamUI.h"
#include "Game/UI/Locations/LocationsModal.h"
#include "Game/UI/Locations/ReformedModals.h"
#include "Game/UI/Locations/VacantLocationBadge.h"

namespace Game::UI {

using Engine::Class;

void RegisterLocations() {
    Class::Register<LocationsModal, LocationCard, LocationParamUI, VacantLocationBadge>();
    Class::Register<ReformedAllLocationsModal, ReformedLocationModal, ReformedCard>();
}

} // namespace Game::UI
