// The saved part of an absence measurement.
#pragma once

#include "engine/runtime/DateTime.h"
#include "packages/helpers/Reactive/ReactiveBase.h"

namespace Core {

class AbsenceState : public Korvane::Helpers::ReactiveBase<AbsenceState> {
public:
    AbsenceState() { WatchFields(checkTime); }

    // The last moment at which the player was seen; the default date when that never happened.
    Korvane::Helpers::ReactiveValue<Engine::DateTime> checkTime;

    static void Describe(Engine::Description<AbsenceState>& d);
};

} // namespace Core
