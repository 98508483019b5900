// The clock of one location, and when the player was last there.
#pragma once

#include "Core/Time/AbsenceState.h"
#include "packages/helpers/Reactive/ReactiveValue.h"
#include "packages/persistence/Slot.h"

namespace Game::Data {

class LocationTimeSlot final : public Korvane::Persistence::Slot {
public:
    Korvane::Helpers::ReactiveValue<Engine::DateTime> time;
    Core::AbsenceState absence;

    static void Describe(Engine::Description<LocationTimeSlot>& d);
};

} // namespace Game::Data
