/*
 * Hands out the location's clock, or throws std::logic_error as long as none is joined.
 */
#include "Game/Data/Locations/LocationSlot.h"

namespace Game::Data {

LocationTimeSlot& LocationSlot::TimeSlot() const {
    if (!timeSlot)
        throw std::logic_error("The location's clock is missing: join its LocationTimeSlot with SetTimeSlot first.");
    return *timeSlot;
}

} // namespace Game::Data
