// What the game's clock keeps: when the player was there, and the timers that go on while the game is closed.
#pragma once

#include "Core/Time/AbsenceState.h"
#include "packages/helpers/Reactive/ReactiveList.h"
#include "packages/persistence/Slot.h"

namespace Core {

class TimeSlot : public Korvane::Persistence::Slot {
public:
    class TimerData : public Korvane::Helpers::ReactiveBase<TimerData> {
    public:
        TimerData() { WatchFields(time); }

        std::string id;
        Korvane::Helpers::ReactiveValue<Engine::DateTime> time; // when it ends

        static void Describe(Engine::Description<TimerData>& d);
    };
    using Timer = std::shared_ptr<TimerData>;

    Korvane::Helpers::ReactiveValue<Engine::DateTime> firstSessionStartTime;
    // The last moment at which the player was known to be present.
    Korvane::Helpers::ReactiveValue<Engine::DateTime> lastSessionEndTime;
    AbsenceState absence;

    // The one that ends first comes first.
    const std::vector<Timer>& Timers() const { return timers.Value(); }
    Engine::Event<Timer>& OnTimerAdded() { return timers.OnItemAdded; }
    Engine::Event<Timer>& OnTimerRemoved() { return timers.OnItemRemoved; }

    // None when there is no such timer.
    Timer TryGet(std::string_view timerId) const;
    // Adds it, or moves the end of the one that is there.
    void SetTimer(const std::string& timerId, Engine::DateTime time);
    void RemoveFirstTimer();
    // False when there was none.
    bool TryRemoveTimer(std::string_view timerId);
    // For timers that come from a file.
    void SortTimers();

    static void Describe(Engine::Description<TimeSlot>& d);

private:
    Korvane::Helpers::ReactiveList<TimerData> timers;
};

} // namespace Core
