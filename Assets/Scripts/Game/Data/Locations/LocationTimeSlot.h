// The clock of one location.
#pragma once

#include "engine/runtime/DateTime.h"
#include "packages/helpers/Reactive/ReactiveValue.h"
#include "packages/persistence/Slot.h"

namespace Game::Data {

class LocationTimeSlot final : public Korvane::Persistence::Slot {
public:
    Korvane::Helpers::ReactiveValue<Engine::DateTime> time;

    static void Describe(Engine::Description<LocationTimeSlot>& d);
};

} // namespace Game::Data
