#include "Game/View/Locations/DayLight.h"
#include "Game/View/Locations/FocusedApplicationPersistenceListener.h"
#include "Game/View/Locations/LocationCheck.h"
#include "Game/View/Locations/LocationLoader.h"
#include "Game/View/Locations/LocationMusic.h"
#include "Game/View/Locations/LocationView.h"
#include "Game/View/Locations/LocationViewScope.h"
#include "engine/scene/Operations.h"

namespace Game::View {

using Engine::Class;

void RegisterLocations() {
    Class::Register<LocationCheck, LocationLoader, DayLight, DayLightInfo, LocationMusic,
                    FocusedApplicationPersistenceListener, LocationViewScope, LocationView>();
    Engine::Operations::Register("AllowProgressing", &LocationLoader::AllowProgressing);
    Engine::Operations::Register("DisallowProgressing", &LocationLoader::DisallowProgressing);
}

} // namespace Game::View
