#include "Game/View/Locations/DayLight.h"
#include "Game/View/Locations/FocusedApplicationPersistenceListener.h"
#include "Game/View/Locations/LocationCheck.h"
#include "Game/View/Locations/LocationLoader.h"
#include "Game/View/Locations/LocationMusic.h"
#include "Game/View/Locations/LocationView.h"
#include "Game/View/Locations/LocationViewScope.h"

namespace Game::View {

using Engine::Class;

void RegisterLocations() {
    Class::Register<LocationCheck, LocationLoader, DayLight, DayLightInfo, LocationMusic,
                    FocusedApplicationPersistenceListener, LocationViewScope, LocationView>();
}

} // namespace Game::View
