/*
 * Registers the class of the locations' table with the engine.
 */
#include "Game/Data/Locations/LocationsInfo.h"

namespace Game::Data {

using Engine::Class;

void RegisterLocations() {
    Class::Register<LocationsInfo>();
}

} // namespace Game::Data
