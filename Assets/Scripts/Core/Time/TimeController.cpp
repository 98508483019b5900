#include "Core/Time/TimeController.h"

#include "Core/Time/TimeServer.h"
#include "Core/Time/TimeSlot.h"
#include "Core/Time/TimeUtility.h"
#include "engine/device/Http.h"
#include "engine/runtime/Format.h"
#include "engine/runtime/Program.h"
#include "engine/runtime/Settings.h"

namespace Core {

using Engine::Clock;
using Engine::DateTime;
using Engine::Format;
using Engine::FrameLoop;
using Engine::Program;
using Engine::TimeSpan;

constexpr double RequestTimeout = 10;
constexpr double RetryInterval = 3;
constexpr double HeartbeatInterval = 5;
static const DateTime LastUsableTime(9000, 1, 1); // dates end with the year 9999: timers need room

void TimeInfo::Describe(Engine::Description<TimeInfo>& d) {
    d.Bases<Asset>();
    d.Authored<&TimeInfo::urlUnixTime, &TimeInfo::ignoreBankDuration, &TimeInfo::timerUpdateInterval,
               &TimeInfo::battleInterval>();
}

// A whole number of updates fits into a second, and at least one.
void TimeInfo::OnEnable() {
    timerUpdateInterval =
        timerUpdateInterval < 1.0 / 30 ? 0 : 1 / Engine::RoundToEven(1 / std::min(timerUpdateInterval, 1.0));
}

std::string TimeInfo::UrlUnixTime() const {
    const std::string address = Engine::Settings::Address("timeServer", urlUnixTime);
    return address.empty() ? TimeServer::Address : address;
}

TimeServer::TimeServer() {
    Program::Part<Engine::Http>().Answer(Address, {this, [] {
                                                       const double now = TimeUtility::ToEpoch(DateTime::UtcNow());
                                                       return Engine::HttpResponse{.status = 200,
                                                                                   .body = Engine::FormatNumber(now)};
                                                   }});
}

TimeController::TimeController(TimeInfo& info, TimeSlot& slot) : Controller(info, slot) {
    Program::Part<TimeServer>();
    if (slot.firstSessionStartTime == DateTime())
        slot.firstSessionStartTime.Set(DateTime::Now());
    Synchronize().Forget();
    slot.SortTimers();
    WatchSavedTimers();
    absence = Engine::Make<AbsenceController>(slot.absence, *this, true);
}

DateTime TimeController::Now() const {
    return syncTime + TimeSpan(int64_t(TimeFlow() * TimeSpan::TicksPerSecond));
}

double TimeController::TimeFlow() const {
    return syncRealTime ? FrameLoop::Current().Now(Clock::Unscaled) - *syncRealTime : 0;
}

Engine::Task<> TimeController::Synchronize() {
    syncTime = Slot().lastSessionEndTime;
    Log(Format("Time UTC{0:g}=Local{1:g} before sync", Now(), Now().ToLocal()));
    while (!IsSynchronized()) {
        const Engine::HttpRequest request(Info().UrlUnixTime(), RequestTimeout);
        const Engine::HttpResponse response = co_await Program::Part<Engine::Http>().Send(request);
        TakeServerTime(response);
        co_await Engine::Delay(RetryInterval);
    }
    for (;;) {
        Slot().lastSessionEndTime.Set(Now());
        co_await Engine::Delay(HeartbeatInterval);
    }
}

void TimeController::TakeServerTime(const Engine::HttpResponse& response) {
    if (!response.IsSuccess())
        return Error(Format("The time server doesn't answer: {0}", response.error));
    const std::optional<double> epochTime = Engine::ParseNumber<double>(response.body);
    if (!epochTime || !(*epochTime > 0 && *epochTime < TimeUtility::ToEpoch(LastUsableTime)))
        return Error(Format("The time server answers with no time: '{0}'", response.body.substr(0, 100)));

    const DateTime before = std::exchange(syncTime, TimeUtility::FromEpoch(*epochTime));
    syncRealTime = FrameLoop::Current().Now(Clock::Unscaled);
    MoveSavedTimers(before);
    Log(Format("Time synced at UTC[{0:G}]=Local[{1:G}]", syncTime, syncTime.ToLocal()));
    if (auto& start = Slot().firstSessionStartTime; start.Value().Kind() != Engine::DateKind::Utc)
        start.Set(Now());
    OnSynchronized.RaiseIsolated(Now());
    WatchSavedTimers();
}

} // namespace Core
