/*
 * Drives a frame loop by hand and checks the order of callbacks and coroutine waits, the course of
 * scaled and unscaled time, and the answer to errors. Each test gets a new Program and lets
 * listeners and tasks write into a shared list or counter. Time passes through Step, which is one
 * frame of the given length, or Run, which is many frames in a row.
 */
#include "engine/runtime/Program.h"

#include <gmock/gmock.h>

using namespace Engine;
using testing::DoubleNear;
using testing::ElementsAre;

namespace {

constexpr double Frame = 1.0 / 60;

class FrameLoopTest : public testing::Test {
protected:
    Program program{{.startDate = 638'000'000'000'000'000}};
    FrameLoop& loop = program.Loop();
    Trackable owner;
    std::vector<std::string> order;

    auto Note(std::string text) {
        return [this, text] { order.push_back(text); };
    }
};

// The wait and the text are taken by value because the coroutine goes on after its caller has
// returned. The list is a reference, so it has to outlive the wait.
Task<> NoteWhen(FrameWait wait, std::string text, std::vector<std::string>& order) {
    co_await wait;
    order.push_back(text);
}

TEST_F(FrameLoopTest, EachPhaseIsItsCallbacksThenItsWaits) {
    // The phases are registered back to front, so the order found below must come from the loop.
    const Phase phases[] = {Phase::Late, Phase::Physics, Phase::Update, Phase::Input};
    const std::string names[] = {"late", "physics", "update", "input"};
    for (int i = 0; i < 4; i++) {
        NoteWhen(Next(phases[i]), names[i] + " wait", order).Forget();
        loop.On(phases[i]).AddListener(&owner, Note(names[i]));
    }
    // A physics step is 0.02 s, so 0.04 s holds two. The wait ends after the callbacks of the
    // first, which leaves "physics" alone in the second.
    loop.Step(0.04);
    EXPECT_THAT(order, ElementsAre("input", "input wait", "physics", "physics wait", "physics", "update", "update wait",
                                   "late", "late wait"));
}

TEST_F(FrameLoopTest, AWaitMayEndInThisFrameOrHasToSkipSome) {
    loop.On(Phase::Update).AddListenerOnce(&owner, [&] {
        // Late still lies ahead when Update runs, so Next ends in this frame, while NextFrame ends
        // one frame later, or two with a count of 2.
        NoteWhen(Next(Phase::Late), "late 1", order).Forget();
        NoteWhen(NextFrame(Phase::Late), "late 2", order).Forget();
        NoteWhen(NextFrame(Phase::Late, 2), "late 3", order).Forget();
    });
    loop.On(Phase::EndOfFrame).AddListener(&owner, Note("."));
    for (int i = 0; i < 3; i++)
        loop.Step(Frame);
    EXPECT_THAT(order, ElementsAre("late 1", ".", "late 2", ".", "late 3", "."));
}

TEST_F(FrameLoopTest, NextStepIsTheStepAfterTheRunningOne) {
    // The wait starts inside the first of three steps and ends after the callbacks of the second,
    // hence two "step" before "next".
    loop.On(Phase::Physics).AddListenerOnce(&owner, [&] { NoteWhen(NextStep(), "next", order).Forget(); });
    loop.On(Phase::Physics).AddListener(&owner, Note("step"));
    loop.Step(0.06);
    EXPECT_THAT(order, ElementsAre("step", "step", "next", "step"));
}

TEST_F(FrameLoopTest, OnlyScaledTimeIsCappedAfterAStall) {
    loop.Step(600);
    EXPECT_DOUBLE_EQ(loop.Now(Clock::Unscaled), 600);
    EXPECT_DOUBLE_EQ(loop.Delta(Clock::Unscaled), 600);
    // Scaled time is cut to longestFrame, while the unscaled clock and the date take all 600 s.
    // The date counts 10,000,000 ticks a second.
    EXPECT_DOUBLE_EQ(loop.Now(Clock::Scaled), loop.longestFrame);
    EXPECT_EQ(loop.Date(), 638'000'000'000'000'000 + 600 * 10'000'000ll);
}

TEST_F(FrameLoopTest, APauseStopsScaledTimeAndPhysicsOnly) {
    int steps = 0, frames = 0;
    loop.On(Phase::Physics).AddListener(&owner, [&] { steps++; });
    loop.On(Phase::Update).AddListener(&owner, [&] { frames++; });
    Task<> scaled = Delay(1), unscaled = Delay(1, Clock::Unscaled);
    loop.timeScale = 0;
    loop.Run(2);
    EXPECT_EQ(steps, 0);
    EXPECT_EQ(frames, 120);
    EXPECT_FALSE(scaled.IsDone());
    EXPECT_TRUE(unscaled.IsDone());
    loop.timeScale = 25;
    // 0.1 s at 25 times the speed is 2.5 s of scaled time: enough for the delay of 1 s, and 125
    // steps of 0.02 s.
    loop.Run(0.1);
    EXPECT_TRUE(scaled.IsDone());
    EXPECT_EQ(steps, 125);
}

TEST_F(FrameLoopTest, HoursPassInExactSteps) {
    int steps = 0;
    loop.On(Phase::Physics).AddListener(&owner, [&] { steps++; });
    // The two delays end one frame before and one frame after the hour, so an error of a whole
    // frame would show.
    Task<> almost = Delay(3600 - Frame), later = Delay(3600 + Frame);
    loop.Run(3600);
    // 50 steps and 60 frames a second give exact counts, so rounding must not add up to a lost or
    // extra step.
    EXPECT_EQ(steps, 180'000);
    EXPECT_EQ(loop.Frame(), 216'000u);
    EXPECT_THAT(loop.Now(Clock::Unscaled), DoubleNear(3600, 1e-6));
    EXPECT_TRUE(almost.IsDone());
    EXPECT_FALSE(later.IsDone());
}

TEST_F(FrameLoopTest, UntilIsTestedWhenThePhaseComes) {
    int tests = 0;
    Task<> task = Until([&] { return ++tests == 3; }, Phase::Late);
    EXPECT_EQ(tests, 0);
    loop.Run(1);
    // Run(1) has 60 frames, but the condition isn't asked again once it has been true.
    EXPECT_EQ(tests, 3);
    EXPECT_TRUE(task.IsDone());
}

TEST_F(FrameLoopTest, AFailingCallbackLeavesTheOthersAlone) {
    loop.On(Phase::Update).AddListener(&owner, [] { throw std::runtime_error("broken"); });
    loop.On(Phase::Update).AddListener(&owner, Note("next"));
    loop.Step(Frame);
    EXPECT_THAT(order, ElementsAre("next"));
    EXPECT_EQ(Log::Entries().size(), 1u);
}

TEST_F(FrameLoopTest, RefusesNonsense) {
    EXPECT_THROW(loop.Step(-1), std::invalid_argument);
    EXPECT_THROW(loop.Run(1, 0), std::invalid_argument);
    // The inner Step is refused while the outer one runs. The exception is caught within the
    // callback, so the outer Step ends normally.
    loop.On(Phase::Update).AddListener(&owner, [&] { EXPECT_THROW(loop.Step(Frame), std::logic_error); });
    loop.Step(Frame);
    loop.timeScale = -1;
    EXPECT_THROW(loop.Step(Frame), std::logic_error);
}

} // namespace
