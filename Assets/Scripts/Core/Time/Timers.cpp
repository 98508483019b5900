// The timers of the game's clock.
#include "Core/Time/TimeController.h"
#include "Core/Time/TimeSlot.h"
#include "engine/runtime/Format.h"
#include "engine/runtime/FrameLoop.h"

#include <algorithm>

namespace Core {

using Engine::Clock;
using Engine::DateTime;
using Engine::FrameLoop;
using Engine::Phase;
using Engine::TimeSpan;

// Saved timers end a little late rather than early.
constexpr double ExpiryMargin = 0.5;

void TimeController::SetTimer(const std::string& timerId, TimeSpan delay, bool sync, TimerOverride override) {
    if (size_t(override) > size_t(TimerOverride::Sum))
        return Error(Engine::Format("Setting with {0}.{1} is not implemented", "TimerOverride", int(override)));
    if (sync) {
        SetSavedTimer(timerId, delay, override);
        CallStart(timerId);
        WatchSavedTimers();
    } else {
        SetMemoryTimer(timerId, delay, override);
        WatchMemoryTimers();
    }
    StartRemainCheck();
}

// Where a timer ends that would have ended at `running`.
template <class T>
static T Overridden(T running, T asked, T sum, TimerOverride override) {
    switch (override) {
    case TimerOverride::Min:
        return std::min(running, asked);
    case TimerOverride::Max:
        return std::max(running, asked);
    case TimerOverride::Sum:
        return sum;
    default:
        return running;
    }
}

void TimeController::MoveSavedTimers(DateTime before) {
    for (const auto& [id, early] : earlyTimers)
        if (early.end)
            Slot().SetTimer(id, *early.end);
        else
            Slot().TryRemoveTimer(id);
    // When the clock was ahead in the last session, what was left of each timer then is left now.
    if (const TimeSpan ahead = before - Now(); ahead > TimeSpan())
        for (const TimeSlot::Timer& timer : std::vector(Slot().Timers()))
            Slot().SetTimer(timer->id, timer->time.Value() - ahead);
    for (const auto& [id, early] : std::exchange(earlyTimers, {})) {
        if (const TimeSlot::Timer old = Slot().TryGet(id); old && old->time.Value() <= Now())
            Slot().TryRemoveTimer(id); // it was over when the new one was asked for
        for (const auto& [delay, override] : early.requests)
            SetSavedTimer(id, delay, override);
    }
}

void TimeController::SetSavedTimer(const std::string& timerId, TimeSpan delay, TimerOverride override) {
    const TimeSlot::Timer running = Slot().TryGet(timerId);
    if (!IsSynchronized()) {
        EarlyTimer& early = earlyTimers[timerId];
        if (running && early.requests.empty())
            early.end = running->time;
        early.requests.emplace_back(delay, override);
    }
    const DateTime end = Now() + delay;
    Slot().SetTimer(timerId,
                    running ? Overridden(running->time.Value(), end, running->time.Value() + delay, override) : end);
}

void TimeController::SetMemoryTimer(const std::string& timerId, TimeSpan delay, TimerOverride override) {
    CountDown();
    if (TimeSpan* const remaining = nonSyncTimers.Find(timerId)) {
        *remaining = Overridden(*remaining, delay, *remaining + delay, override);
        return;
    }
    nonSyncTimers.Set(timerId, delay);
    CallStart(timerId);
}

void TimeController::CancelTimer(const std::string& timerId) {
    earlyTimers.Remove(timerId);
    if (!Slot().TryRemoveTimer(timerId))
        nonSyncTimers.Remove(timerId);
}

std::optional<TimeSpan> TimeController::TryGetTimer(const std::string& timerId) const {
    if (const TimeSlot::Timer saved = Slot().TryGet(timerId))
        return saved->time.Value() - Now();
    const TimeSpan* const remaining = nonSyncTimers.Find(timerId);
    return remaining ? std::optional(*remaining) : std::nullopt;
}

std::optional<DateTime> TimeController::TryGetTimerEnd(const std::string& timerId) const {
    const std::optional<TimeSpan> remaining = TryGetTimer(timerId);
    return remaining ? std::optional(Now() + *remaining) : std::nullopt;
}

void TimeController::ListenTimerStart(const std::string& timerId, const Engine::Callback<void()>& reaction, bool once,
                                      bool instantCall) {
    timerSubscribers[timerId].start.Listen(reaction, once);
    if (instantCall && Slot().TryGet(timerId))
        CallStart(timerId);
    StartRemainCheck();
}
void TimeController::ForgetTimerStart(const std::string& timerId, const Engine::Callback<void()>& reaction) {
    timerSubscribers[timerId].start.RemoveListener(reaction);
}

void TimeController::ListenTimerRemain(const std::string& timerId, const Engine::Callback<void(TimeSpan)>& reaction,
                                       bool instantCall) {
    timerSubscribers[timerId].remain.AddListener(reaction);
    if (instantCall) {
        const TimeSlot::Timer saved = Slot().TryGet(timerId);
        reaction(saved ? saved->time.Value() - Now() : TimeSpan());
    }
    StartRemainCheck();
}
void TimeController::ForgetTimerRemain(const std::string& timerId, const Engine::Callback<void(TimeSpan)>& reaction) {
    timerSubscribers[timerId].remain.RemoveListener(reaction);
}

void TimeController::ListenTimerExpire(const std::string& timerId, const Engine::Callback<void()>& reaction,
                                       bool once) {
    timerSubscribers[timerId].expire.Listen(reaction, once);
}
void TimeController::ForgetTimerExpire(const std::string& timerId, const Engine::Callback<void()>& reaction) {
    timerSubscribers[timerId].expire.RemoveListener(reaction);
}

void TimeController::CallStart(const std::string& timerId) {
    if (const auto subscriber = timerSubscribers.find(timerId); subscriber != timerSubscribers.end())
        subscriber->second.start.RaiseIsolated();
}
void TimeController::CallRemain(const std::string& timerId, TimeSpan time) {
    if (const auto subscriber = timerSubscribers.find(timerId); subscriber != timerSubscribers.end())
        subscriber->second.remain.RaiseIsolated(time);
}
void TimeController::CallExpire(const std::string& timerId) {
    CallRemain(timerId, TimeSpan());
    if (const auto subscriber = timerSubscribers.find(timerId); subscriber != timerSubscribers.end())
        subscriber->second.expire.RaiseIsolated();
}

void TimeController::SetNonSyncTimeScale(double scale) {
    CountDown();
    nonSyncTimeScale = scale;
}

void TimeController::CountDown() {
    const double now = FrameLoop::Current().Now(Clock::Physics);
    const TimeSpan elapsed(std::llround((now - countedDown) * nonSyncTimeScale * TimeSpan::TicksPerSecond));
    countedDown = now;
    for (auto& [id, remaining] : nonSyncTimers)
        remaining -= elapsed;
}

void TimeController::WatchSavedTimers() {
    CheckSavedTimers(savedCheck.Restart()).Forget();
}

void TimeController::WatchMemoryTimers() {
    CheckMemoryTimers(memoryCheck.Restart()).Forget();
}

// A physics step and a frame: whoever has just set a timer is done by then.
static Engine::Task<> Settle() {
    co_await Engine::WhenAll(Engine::NextStep(), Engine::NextFrame());
}

Engine::Task<> TimeController::CheckSavedTimers(Engine::CancellationToken) {
    co_await Settle();
    while (!Slot().Timers().empty()) {
        const TimeSlot::Timer first = Slot().Timers().front();
        const TimeSpan remaining = first->time.Value() - Now();
        if (remaining > TimeSpan()) {
            co_await Engine::Delay(remaining.TotalSeconds() + ExpiryMargin, Clock::Unscaled, Phase::Physics);
            continue;
        }
        Slot().RemoveFirstTimer();
        earlyTimers.Remove(first->id);
        CallExpire(first->id);
    }
}

Engine::Task<> TimeController::CheckMemoryTimers(Engine::CancellationToken) {
    co_await Settle();
    while (!nonSyncTimers.IsEmpty()) {
        CountDown();
        std::vector<std::string> expired;
        for (const auto& [id, remaining] : nonSyncTimers)
            if (remaining <= TimeSpan())
                expired.push_back(id);
        for (const std::string& id : expired) {
            CallExpire(id);
            nonSyncTimers.Remove(id);
        }
        co_await NextTimerUpdate();
    }
}

void TimeController::StartRemainCheck() {
    if (remainCheck.IsDone())
        remainCheck = CheckRemainingTimes();
}

Engine::Task<> TimeController::CheckRemainingTimes() {
    co_await Settle();
    while (!Slot().Timers().empty() || !nonSyncTimers.IsEmpty()) {
        const DateTime now = Now();
        // Listeners may set and cancel timers.
        for (const TimeSlot::Timer& timer : std::vector(Slot().Timers()))
            CallRemain(timer->id, timer->time.Value() - now);
        for (const auto& [id, remaining] : Engine::OrderedMap(nonSyncTimers))
            CallRemain(id, remaining);
        co_await NextTimerUpdate();
    }
}

Engine::Task<> TimeController::NextTimerUpdate() {
    const double interval = Info().TimerUpdateInterval();
    if (interval < FrameLoop::Current().Delta(Clock::Unscaled))
        co_await Engine::NextFrame();
    else
        co_await Engine::Delay(interval, Clock::Unscaled, Phase::Physics);
}

} // namespace Core
