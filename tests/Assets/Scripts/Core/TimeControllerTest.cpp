#include "Core/Time/TimeController.h"
#include "Core/Time/TimeSlot.h"
#include "Core/Time/TimeUtility.h"
#include "engine/device/Http.h"
#include "engine/runtime/Program.h"

#include <gmock/gmock.h>

using namespace Core;
using Engine::DateTime;
using Engine::TimeSpan;
using testing::ElementsAre;

namespace {

const DateTime Start(2026, 5, 1, 12, 0, 0, Engine::DateKind::Utc);

// One run of the game on a saved record.
struct GameRun {
    explicit GameRun(TimeSlot& slot, DateTime start = Start, std::string settings = "")
        : program({.settings = std::move(settings), .startDate = start.Ticks()}),
          time(Engine::Make<TimeController>(*info, slot)) {}

    void Pass(double seconds) { program.Loop().Run(seconds); }
    void PassHours(double hours) { program.Loop().Run(hours * 3600, 10); }
    Engine::Callback<void()> Note(std::string text) {
        return {time.get(), [this, text] { notes.push_back(text); }};
    }

    Engine::Program program;
    std::vector<std::string> notes;
    std::shared_ptr<TimeInfo> info = Engine::Make<TimeInfo>();
    std::shared_ptr<TimeController> time;
};

double Seconds(TimeSpan span) {
    return span.TotalSeconds();
}

} // namespace

TEST(TimeController, StandsStillUntilTheServerGivesAUsableTime) {
    TimeSlot slot;
    slot.lastSessionEndTime.Set(Start);
    GameRun run(slot, Start, R"({"timeServer": "local:/test"})");
    std::vector<std::string> answers = {"1700000000", "253402300799", "nan", "<html>Please log in</html>"};
    run.program.Part<Engine::Http>().Answer("local:/test", {run.time.get(), [&] {
                                                                const std::string answer = answers.back();
                                                                answers.pop_back();
                                                                return Engine::HttpResponse{.body = answer};
                                                            }});
    run.Pass(11.9); // no answer at all, a login page, no number, the last second of all dates
    EXPECT_FALSE(run.time->IsSynchronized());
    EXPECT_EQ(run.time->Now(), Start);
    run.Pass(1.1);
    ASSERT_TRUE(run.time->IsSynchronized());
    EXPECT_NEAR(Seconds(run.time->Now() - DateTime(2023, 11, 14, 22, 13, 20)), 1, 0.2);
    EXPECT_EQ(slot.firstSessionStartTime.Value().Kind(), Engine::DateKind::Utc);
    run.Pass(10);
    EXPECT_NEAR(Seconds(run.time->Now() - slot.lastSessionEndTime.Value()), 2.5, 2.6);
}

TEST(TimeController, OverridesARunningTimer) {
    struct {
        TimerOverride override;
        double delay, expected;
    } const cases[] = {{TimerOverride::None, 3, 5},  {TimerOverride::Min, 10, 5},  {TimerOverride::Min, 3, 3},
                       {TimerOverride::Max, 10, 10}, {TimerOverride::Sum, 10, 15}, {TimerOverride::Sum, -2, 3}};
    TimeSlot slot;
    GameRun run(slot);
    for (const bool sync : {true, false})
        for (const auto& [override, delay, expected] : cases) {
            run.time->SetTimer("Gift", TimeSpan::FromSeconds(5), sync);
            run.time->SetTimer("Gift", TimeSpan::FromSeconds(delay), sync, override);
            EXPECT_NEAR(Seconds(run.time->TryGetTimer("Gift").value()), expected, 1e-6) << Engine::EnumName(override);
            run.time->CancelTimer("Gift");
            EXPECT_EQ(run.time->TryGetTimer("Gift"), std::nullopt);
        }
}

TEST(TimeController, LeavesATimerAloneWhenItIsAskedForTheUnknown) {
    TimeSlot slot;
    GameRun run(slot);
    run.Pass(1);
    for (const bool sync : {true, false}) {
        run.time->SetTimer("soup", TimeSpan(0, 0, 5), sync, TimerOverride(4));
        EXPECT_FALSE(run.time->TryGetTimer("soup"));
        EXPECT_EQ(Engine::Log::Entries().back().text,
                  "TimeController: Setting with TimerOverride.4 is not implemented");
    }
}

TEST(TimeController, EndsTimersInOrderAndTellsTheirListeners) {
    TimeSlot slot;
    GameRun run(slot);
    run.Pass(4);
    run.time->ListenTimerExpire("Once", run.Note("once"), true);
    run.time->ListenTimerExpire("Always", run.Note("always"), false);
    // Setting a timer from within a listener doesn't disturb the other listeners.
    run.time->ListenTimerExpire("Always",
                                {run.time.get(),
                                 [&] {
                                     run.time->SetTimer("Once", TimeSpan::FromSeconds(100), true);
                                     run.time->ListenTimerStart("Once", run.Note("start"), true);
                                 }},
                                true);
    run.time->ListenTimerExpire("Always", run.Note("last"), false);
    for (const char* id : {"Once", "Always"})
        run.time->SetTimer(id, TimeSpan::FromSeconds(10), true);
    run.Pass(10.4);
    EXPECT_THAT(run.notes, ElementsAre());
    run.Pass(0.2);
    EXPECT_THAT(run.notes, ElementsAre("once", "always", "start", "last"));
    run.notes.clear();
    run.time->SetTimer("Always", TimeSpan::FromSeconds(1), true);
    run.Pass(101);
    EXPECT_THAT(run.notes, ElementsAre("always", "last"));
}

TEST(TimeController, CountsUnsavedTimersByTheGamesTime) {
    TimeSlot slot;
    GameRun run(slot);
    run.time->ListenTimerExpire("Delivery", run.Note("delivery"), false);
    run.time->SetTimer("Delivery", TimeSpan::FromSeconds(10), false);
    run.Pass(2.5);
    run.time->SetNonSyncTimeScale(2); // 7.5 remain
    for (int i = 0; i < 30; i++) {    // other timers never hold it up
        run.time->SetTimer("Other", TimeSpan::FromSeconds(100), false);
        run.Pass(0.1);
    }
    run.program.Loop().timeScale = 0;
    run.Pass(60);
    run.program.Loop().timeScale = 1;
    EXPECT_THAT(run.notes, ElementsAre());
    run.Pass(0.5);
    EXPECT_THAT(run.notes, ElementsAre());
    run.Pass(1.5);
    EXPECT_THAT(run.notes, ElementsAre("delivery"));
}

TEST(TimeController, EndsUnsavedTimersAtTheSameMomentWheneverTheServerAnswers) {
    TimeSlot slot;
    GameRun run(slot, Start, R"({"timeServer": "local:/test"})");
    run.time->ListenTimerExpire("Delivery", run.Note("delivery"), false);
    run.Pass(0.5);
    run.time->SetTimer("Delivery", TimeSpan::FromSeconds(4.9), false);
    run.program.Part<Engine::Http>().Answer(
        "local:/test", {run.time.get(), [] { return Engine::HttpResponse{.body = "1700000000"}; }});
    run.Pass(4.8);
    EXPECT_TRUE(run.time->IsSynchronized());
    EXPECT_THAT(run.notes, ElementsAre());
    run.Pass(0.4); // looked at once a second since it was set
    EXPECT_THAT(run.notes, ElementsAre("delivery"));
}

TEST(TimeController, EndsSavedTimersWhileTheGameIsClosed) {
    TimeSlot slot;
    {
        GameRun run(slot);
        run.Pass(4);
        run.time->SetTimer("Upgrade", TimeSpan(2, 0, 0), true);
        run.time->SetTimer("Research", TimeSpan(9, 0, 0), true);
    }
    GameRun run(slot, Start + TimeSpan(3, 0, 0));
    run.time->ListenTimerExpire("Upgrade", run.Note("upgrade"), false);
    run.time->ListenTimerExpire("Research", run.Note("research"), false);
    run.program.Loop().Step(1.0 / 60);
    EXPECT_THAT(run.notes, ElementsAre()) << "not in the frame in which the clock is made";
    run.Pass(0.2);
    EXPECT_THAT(run.notes, ElementsAre("upgrade"));
    run.PassHours(6.1);
    EXPECT_THAT(run.notes, ElementsAre("upgrade", "research"));
}

// The server answers late. What was set until then counts from its answer on, what ran before has run on.
TEST(TimeController, MovesTimersWithTheClock) {
    TimeSlot slot;
    {
        GameRun run(slot);
        run.Pass(4);
        for (const auto& [id, minutes] : {std::pair("Income", 5), {"Long", 300}, {"Shortened", 300}, {"Old", 60}})
            run.time->SetTimer(id, TimeSpan(0, minutes, 0), true);
        run.Pass(6);
    }
    for (const int hoursAway : {2, -2}) {
        TimeSlot saved;
        Engine::FromJson(saved, Engine::ToJson(slot));
        GameRun run(saved, Start + TimeSpan(hoursAway, 0, 0), R"({"timeServer": "local:/late"})");
        run.time->ListenTimerExpire("Old", run.Note("old"), false);
        run.time->ListenTimerExpire("Finished", run.Note("finished"), false);
        run.Pass(5);
        run.time->SetTimer("Research", TimeSpan(0, 5, 0), true);
        run.time->SetTimer("Income", TimeSpan(0, 12, 0), true, TimerOverride::Sum);
        run.time->SetTimer("Income", TimeSpan(0, 15, 0), true, TimerOverride::Min);
        run.time->SetTimer("Shortened", TimeSpan(0, -10, 0), true, TimerOverride::Sum);
        run.time->SetTimer("Finished", TimeSpan(0, 5, 0), true);
        run.time->SetTimer("Finished", TimeSpan(0, -5, 0), true, TimerOverride::Sum);
        run.time->SetTimer("Cancelled", TimeSpan(0, 5, 0), true);
        run.time->CancelTimer("Cancelled");
        run.Pass(5);
        run.program.Part<Engine::Http>().Answer(
            "local:/late",
            {run.time.get(), [] {
                 return Engine::HttpResponse{.body = Engine::FormatNumber(TimeUtility::ToEpoch(DateTime::UtcNow()))};
             }});
        run.Pass(5);
        ASSERT_TRUE(run.time->IsSynchronized());
        const auto minutes = [&](const char* id) {
            return std::lround(run.time->TryGetTimer(id).value_or(TimeSpan(-1, 0, 0)).TotalMinutes());
        };
        const bool isOver = hoursAway > 0;
        EXPECT_EQ(minutes("Research"), 5);
        EXPECT_EQ(minutes("Income"), isOver ? 12 : 15) << "what was left ran out meanwhile";
        EXPECT_EQ(minutes("Long"), isOver ? 180 : 300);
        EXPECT_EQ(minutes("Shortened"), isOver ? 170 : 290);
        EXPECT_EQ(minutes("Cancelled"), -60);
        EXPECT_EQ(run.notes,
                  isOver ? std::vector<std::string>({"finished", "old"}) : std::vector<std::string>({"finished"}));
    }
}

TEST(TimeController, KeepsWhatIsLeftOfTimersThoughTheClockWasAYearAhead) {
    TimeSlot slot;
    {
        GameRun run(slot, Start + TimeSpan(365 * 24, 0, 0));
        run.Pass(4);
        run.time->SetTimer("Research", TimeSpan(1, 0, 0), true);
        run.Pass(600);
    }
    GameRun run(slot);
    run.Pass(1);
    EXPECT_NEAR(Seconds(run.time->TryGetTimer("Research").value()), 3000, 10);
}

TEST(AbsenceController, MeasuresExactlyCapsAndPaysOnce) {
    TimeSlot slot;
    DateTime closed;
    {
        GameRun run(slot);
        run.Pass(60);
        EXPECT_FALSE(run.time->Absence().Absence().Value().IsAny());
        closed = run.time->Now();
    }
    const auto away = [&](double hours) { return closed + TimeSpan::FromHours(hours); };
    {
        GameRun run(slot, away(3));
        EXPECT_FALSE(run.time->Absence().Absence().Value().isVerified);
        run.time->Absence().SetDurationMax(TimeSpan(1, 0, 0));
        run.Pass(1);
        const Absence absence = run.time->Absence().Absence();
        EXPECT_TRUE(absence.isVerified);
        EXPECT_EQ(absence.duration, TimeSpan(1, 0, 0));
        EXPECT_NEAR(Seconds(absence.durationUnclamped), 3 * 3600, 0.1);
        run.time->Absence().Reset();
        EXPECT_FALSE(run.time->Absence().Absence().Value().IsAny());
        run.Pass(1);
    }
    for (const double hours : {3.001, 2.0}) { // a moment later, and with the clock set back
        GameRun run(slot, away(hours));
        run.Pass(1);
        EXPECT_FALSE(run.time->Absence().Absence().Value().IsAny()) << hours;
    }
    GameRun run(slot, away(3));
    run.Pass(1);
    EXPECT_NEAR(Seconds(run.time->Absence().Absence().Value().duration), 3600, 10);
}

TEST(AbsenceController, FindsTheGapOfASleepingDevice) {
    TimeSlot slot;
    GameRun run(slot);
    run.Pass(10);
    run.program.Loop().Step(600);
    run.Pass(0.1);
    const auto duration = [&] { return Seconds(run.time->Absence().Absence().Value().duration); };
    EXPECT_NEAR(duration(), 600, 0.1);
    run.program.Loop().Step(3600); // and again, before anybody has paid
    run.Pass(0.1);
    EXPECT_NEAR(duration(), 4200, 1);
}
