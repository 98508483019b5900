// Measures how long the player was away. While the player is there, it moves the last seen moment along; when it finds
// a gap, it publishes an absence and waits until somebody has paid for it and calls Reset.
#pragma once

#include "Core/Time/Absence.h"
#include "engine/runtime/Task.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

#include <optional>

namespace Core {

class AbsenceState;
class TimeController;

class AbsenceController : public Engine::Trackable {
public:
    AbsenceController(AbsenceState& state, TimeController& time, bool activeInitially);

    // The published absence. It is pending as long as it IsAny.
    Korvane::Helpers::IReadOnlyReactive<Core::Absence>& Absence() { return absence; }

    // Whether the player counts as present here.
    bool Presence() const { return presence; }
    void SetPresence(bool present);

    // Shorter absences are none, longer ones count only so much. The minimum is the game's own unless it is set here.
    Engine::TimeSpan DurationMin() const;
    Engine::TimeSpan DurationMax() const { return durationMax; }
    void SetDurationMin(Engine::TimeSpan duration, bool updateAbsence = true);
    void ResetDurationMin(bool updateAbsence = true);
    void SetDurationMax(Engine::TimeSpan duration, bool updateAbsence = true);

    // Since the last seen moment by the game's clock; zero when there was none.
    Engine::TimeSpan DurationUnclamped() const;
    // The same, but at most the maximum.
    Engine::TimeSpan DurationClamped() const;

    // The absence is settled: the player is here from now on.
    void Reset();
    // Publishes an absence of that length, whatever the limits.
    void Force(Engine::TimeSpan absenceDuration, std::optional<bool> isVerified = {});
    // Measures anew and publishes the result.
    void UpdateAbsence();

private:
    Engine::Task<> WatchPresence(Engine::CancellationToken);
    void OnFocus(bool focused);
    void See();

    AbsenceState& state;
    TimeController& time;
    std::optional<Engine::TimeSpan> durationMin;
    Engine::TimeSpan durationMax = Engine::TimeSpan::Max();
    Korvane::Helpers::ReactiveValue<Core::Absence> absence;
    bool presence = false;
    Engine::CancellationSource watching{Lifetime()};
};

} // namespace Core
