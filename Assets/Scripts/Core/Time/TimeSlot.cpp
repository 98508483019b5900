#include "Core/Time/TimeSlot.h"

#include <algorithm>

namespace Core {

static bool EndsEarlier(const TimeSlot::Timer& a, const TimeSlot::Timer& b) {
    return a->time.Value() < b->time.Value();
}

TimeSlot::Timer TimeSlot::TryGet(std::string_view timerId) const {
    const auto found = std::ranges::find(Timers(), timerId, &TimerData::id);
    return found == Timers().end() ? nullptr : *found;
}

void TimeSlot::SetTimer(const std::string& timerId, Engine::DateTime time) {
    if (const Timer timer = TryGet(timerId)) {
        if (timer->time == time)
            return;
        timer->time.Set(time);
        SortTimers();
        return;
    }
    const auto timer = Engine::Make<TimerData>();
    timer->id = timerId;
    timer->time.Restore(time);
    const auto place = std::ranges::upper_bound(Timers(), timer, EndsEarlier);
    timers.Insert(int(place - Timers().begin()), timer);
}

void TimeSlot::RemoveFirstTimer() {
    if (!Timers().empty())
        timers.RemoveAt(0);
}

bool TimeSlot::TryRemoveTimer(std::string_view timerId) {
    bool isRemoved = false;
    while (const Timer timer = TryGet(timerId))
        isRemoved = timers.Remove(timer);
    return isRemoved;
}

void TimeSlot::SortTimers() {
    timers.Sort(EndsEarlier);
}

void TimeSlot::TimerData::Describe(Engine::Description<TimerData>& d) {
    d.Saved("id", &TimerData::id);
    d.Saved("time", &TimerData::time);
}

void TimeSlot::Describe(Engine::Description<TimeSlot>& d) {
    d.Bases<Slot>();
    d.Saved("FirstSessionStartTime", &TimeSlot::firstSessionStartTime);
    d.Saved("LastSessionEndTime", &TimeSlot::lastSessionEndTime);
    d.Saved("Absence", &TimeSlot::absence);
    d.Saved("timers", &TimeSlot::timers);
}

} // namespace Core
