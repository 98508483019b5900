// The game's real-time clock and everything that runs by it: named timers and the player's absence.
//
// The clock shows the time server's time. Until the server has answered, it stands still at the moment when the player
// was last seen, so that nobody gains time by changing the clock of the device.
//
// Timers have names. Saved ones end at a moment of this clock, also while the game is closed; what is set before the
// server has answered counts from its answer on. The others count the game's own time down and are gone with the run.
// Anybody may listen to a name before there is such a timer.
#pragma once

#include "Core/Controller.h"
#include "Core/Time/AbsenceController.h"
#include "Core/Time/TimeInfo.h"
#include "engine/runtime/Event.h"
#include "engine/runtime/OrderedMap.h"

#include <unordered_map>

namespace Engine {
struct HttpResponse;
}

namespace Core {

class TimeSlot;

// What a new delay does to a timer that is running: nothing, the earlier end counts, the later one, or it takes longer
// by that delay.
enum class TimerOverride { None, Min, Max, Sum };

class TimeController : public Controller<TimeInfo, TimeSlot> {
public:
    TimeController(TimeInfo& info, TimeSlot& slot);

    Engine::DateTime Now() const;
    bool IsSynchronized() const { return syncRealTime.has_value(); }
    // Raised once a run, with the time.
    Engine::Event<Engine::DateTime> OnSynchronized;
    // Seconds since the clock was synchronized.
    double TimeFlow() const;

    // How long the player was away from the game.
    AbsenceController& Absence() { return *absence; }

    // Starts a timer or changes the one of that name. `sync`: whether it is saved.
    void SetTimer(const std::string& timerId, Engine::TimeSpan delay, bool sync,
                  TimerOverride override = TimerOverride::Min);
    // Ends a timer without a word.
    void CancelTimer(const std::string& timerId);
    // The time that remains, negative when it is overdue; none when there is no such timer.
    std::optional<Engine::TimeSpan> TryGetTimer(const std::string& timerId) const;
    // When it ends.
    std::optional<Engine::DateTime> TryGetTimerEnd(const std::string& timerId) const;

    // instantCall: when a saved timer is running already, all start listeners of that name are called.
    void ListenTimerStart(const std::string& timerId, const Engine::Callback<void()>& reaction, bool once,
                          bool instantCall = true);
    void ForgetTimerStart(const std::string& timerId, const Engine::Callback<void()>& reaction);
    // Told the remaining time at every update interval, and zero at the end. instantCall: told at once; zero when no
    // saved timer runs.
    void ListenTimerRemain(const std::string& timerId, const Engine::Callback<void(Engine::TimeSpan)>& reaction,
                           bool instantCall = true);
    void ForgetTimerRemain(const std::string& timerId, const Engine::Callback<void(Engine::TimeSpan)>& reaction);
    void ListenTimerExpire(const std::string& timerId, const Engine::Callback<void()>& reaction, bool once);
    void ForgetTimerExpire(const std::string& timerId, const Engine::Callback<void()>& reaction);

    // How fast the timers that aren't saved run.
    double NonSyncTimeScale() const { return nonSyncTimeScale; }
    void SetNonSyncTimeScale(double scale);

private:
    struct TimerSubscriber {
        struct Moment : Engine::Event<> {
            void Listen(const Engine::Callback<void()>& reaction, bool once) { Add(reaction, once); }
        };
        Moment start, expire;
        Engine::Event<Engine::TimeSpan> remain;
    };

    Engine::Task<> Synchronize();
    void TakeServerTime(const Engine::HttpResponse& response);

    // What was asked of a saved timer before the clock was set.
    struct EarlyTimer {
        std::optional<Engine::DateTime> end; // that it has from the last session
        std::vector<std::pair<Engine::TimeSpan, TimerOverride>> requests;
    };

    // Moves them to the server's time, from the one at which the clock stood still.
    void MoveSavedTimers(Engine::DateTime before);
    void SetSavedTimer(const std::string& timerId, Engine::TimeSpan delay, TimerOverride override);
    void SetMemoryTimer(const std::string& timerId, Engine::TimeSpan delay, TimerOverride override);
    void CallStart(const std::string& timerId);
    void CallExpire(const std::string& timerId);
    void CallRemain(const std::string& timerId, Engine::TimeSpan time);
    void WatchSavedTimers();
    void WatchMemoryTimers();
    // Takes the time that has passed off the timers that aren't saved.
    void CountDown();
    Engine::Task<> CheckSavedTimers(Engine::CancellationToken);
    Engine::Task<> CheckMemoryTimers(Engine::CancellationToken);
    void StartRemainCheck();
    Engine::Task<> CheckRemainingTimes();
    Engine::Task<> NextTimerUpdate();

    std::optional<double> syncRealTime; // on the loop's real clock
    Engine::DateTime syncTime;
    std::shared_ptr<AbsenceController> absence;

    std::unordered_map<std::string, TimerSubscriber> timerSubscribers;
    Engine::OrderedMap<std::string, EarlyTimer> earlyTimers;
    Engine::OrderedMap<std::string, Engine::TimeSpan> nonSyncTimers; // with the time that remains
    double nonSyncTimeScale = 1;
    double countedDown = 0; // up to this moment of the physics clock
    Engine::CancellationSource savedCheck{Lifetime()}, memoryCheck{Lifetime()};
    Engine::Task<> remainCheck;
};

} // namespace Core
