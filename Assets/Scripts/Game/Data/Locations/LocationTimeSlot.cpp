/*
 * Binds the location's clock and absence state to the names they are saved under.
 */
#include "Game/Data/Locations/LocationTimeSlot.h"

namespace Game::Data {

void LocationTimeSlot::Describe(Engine::Description<LocationTimeSlot>& d) {
    d.Bases<Slot>();
    d.Saved("Time", &LocationTimeSlot::time);
    d.Saved("Absence", &LocationTimeSlot::absence);
}

} // namespace Game::Data
