/*
 * Tasks are coroutines that run at once up to their first wait and are resumed by events or by the
 * frame loop. The tests let bodies write into a shared list of steps, with Undo objects marking
 * the moment a body is left, and then compare the exact order. Cancelling works by throwing
 * Cancelled out of the wait, so locals are destroyed from the innermost body outwards before the
 * cancelling call returns. Failures go to whoever awaits the task, or to the log if it was
 * forgotten.
 */
#include "engine/runtime/Program.h"

#include <gmock/gmock.h>

using namespace Engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using Steps = std::vector<std::string>;

// Writes down when a body is unwound.
struct Undo {
    // A reference, so the list has to outlive every body that holds an Undo.
    Steps& steps;
    std::string name;
    ~Undo() { steps.push_back("undo " + name); }
};

class TaskTest : public testing::Test {
protected:
    // Stands before loop, which is bound to a part of it: members are initialised in the order of
    // their declaration.
    Program program;
    FrameLoop& loop = program.Loop();
    Steps steps;
};

struct Walker : Trackable {
    Event<int> OnStep;
    Event<int, std::string> OnWord;
    Steps& steps;
    // Hangs on the lifetime of the walker, so its tokens are cancelled when the walker dies as
    // well as by the next Restart.
    CancellationSource verb{Lifetime()};

    explicit Walker(Steps& steps) : steps(steps) {}

    // Restart runs while the arguments are evaluated, so the old body is unwound before the new
    // one takes its first step.
    void Go(std::string name, double seconds) { GoAsync(std::move(name), seconds, verb.Restart()).Forget(); }
    // The token has no name because the body never reads it. Being a parameter is enough: the
    // coroutine takes its cancellation from there, and without it a new Go would leave the old one
    // running. The name is taken by value, since a reference could dangle after the first wait.
    Task<> GoAsync(std::string name, double seconds, CancellationToken) {
        Undo undo{steps, name};
        steps.push_back("go " + name);
        co_await Inner(name, seconds);
        steps.push_back("done " + name);
    }
    Task<> Inner(std::string name, double seconds) {
        Undo undo{steps, "inner " + name};
        co_await Delay(seconds);
    }
    Task<> Listen() {
        const int step = co_await OnStep.Next();
        steps.push_back("step " + std::to_string(step));
        // An event with several values hands them over together, one with a single value hands
        // over just that.
        const auto [count, word] = co_await OnWord.Next();
        steps.push_back(word + " " + std::to_string(count));
    }
};

TEST_F(TaskTest, WaitsForEventsAndTakesTheirValues) {
    const auto walker = Make<Walker>(steps);
    Task<> task = walker->Listen();
    // Nobody waits for a word yet, and events keep nothing for later, so "early" is lost.
    walker->OnWord(1, "early");
    // The body is resumed inside this call and already waits for OnWord when it returns. That is
    // why the next word is caught without a frame in between.
    walker->OnStep(7);
    EXPECT_FALSE(task.IsDone());
    walker->OnWord(2, "hello");
    EXPECT_TRUE(task.IsDone());
    EXPECT_THAT(steps, ElementsAre("step 7", "hello 2"));
}

TEST_F(TaskTest, ANewVerbUnwindsTheOldOneFirstInnermostFirst) {
    const auto walker = Make<Walker>(steps);
    walker->Go("a", 1);
    loop.Run(0.5);
    walker->Go("b", 1);
    // After half of its second "a" is cut off: the inner body goes first, then the outer one, and
    // only then does "b" begin. There is no "done a".
    EXPECT_THAT(steps, ElementsAre("go a", "undo inner a", "undo a", "go b"));
    loop.Run(1.1);
    // In a normal end the inner body is gone before its caller goes on, so "undo inner b" comes
    // before "done b".
    EXPECT_THAT(steps, ElementsAre("go a", "undo inner a", "undo a", "go b", "undo inner b", "done b", "undo b"));
}

TEST_F(TaskTest, EndsWithItsObject) {
    auto walker = Make<Walker>(steps);
    const Ref<Walker> seen = walker;
    walker->Go("a", 1);
    walker.reset();
    EXPECT_FALSE(seen);
    EXPECT_THAT(steps, ElementsAre("go a", "undo inner a", "undo a"));
    // Being cancelled by the death of the object is no failure and must not be logged.
    EXPECT_THAT(Log::Entries(), IsEmpty());
}

struct SelfEnder : Trackable {
    std::shared_ptr<SelfEnder> self;
    std::vector<int> numbers{1, 2, 3};
    Steps& steps;
    explicit SelfEnder(Steps& steps) : steps(steps) {}
    ~SelfEnder() { steps.push_back("memory gone"); }
    Task<> Run() {
        Undo undo{steps, "run"};
        co_await Next(Phase::Update);
        // Drops the last owner from within the object's own body. The lifetime ends here, but the
        // memory has to stay until the body reaches its next wait, or the line below would read a
        // freed vector.
        self.reset();
        steps.push_back("still " + std::to_string(numbers.size()));
        // The object is dead by now, so this wait throws instead of waiting, the body unwinds, and
        // the memory is released after that.
        co_await Next(Phase::Late);
        steps.push_back("never");
    }
};

TEST_F(TaskTest, ABodyMayDestroyItsObjectAndRunsToItsNextWait) {
    auto object = Make<SelfEnder>(steps);
    const Ref<SelfEnder> seen = object;
    object->self = object;
    // From here on the object is owned by its own member alone.
    object.reset();
    seen->Run().Forget();
    loop.Step(0.01);
    EXPECT_FALSE(seen);
    EXPECT_THAT(steps, ElementsAre("still 3", "undo run", "memory gone"));
}

// The unnamed parameter ties the task to the lifetime of that object, as the token does for a
// walker.
Task<> WaitFor(Trackable&) {
    co_await Next(Phase::Update);
}

TEST_F(TaskTest, AnObjectThatIsPlainlyDestroyedWithItsTasksRunningIsReported) {
    {
        // A plain local, not one from Make: its destructor runs with the task still waiting on it,
        // which is logged as one error.
        Trackable owner;
        WaitFor(owner).Forget();
    }
    ASSERT_EQ(Log::Entries().size(), 1u);
    EXPECT_EQ(Log::Entries()[0].level, LogLevel::Error);
}

Task<> CatchAndGoOn(Steps& steps) {
    try {
        // Cancelled must not derive from std::exception. Handlers are tried in order, so the first
        // one would otherwise take it, as would any ordinary error handling in a body.
        co_await Next(Phase::Update);
    } catch (const std::exception&) {
        steps.push_back("taken for a failure");
    } catch (const Cancelled&) {
        steps.push_back("caught");
    }
    // Swallowing Cancelled doesn't bring a task back: this wait throws again, and now nothing
    // catches it.
    co_await Next(Phase::Update);
    steps.push_back("never");
}

TEST_F(TaskTest, EveryFurtherWaitOfACancelledTaskThrowsAgain) {
    Task<> task = CatchAndGoOn(steps);
    task.Cancel();
    EXPECT_TRUE(task.IsDone());
    EXPECT_THAT(steps, ElementsAre("caught"));
}

Task<> AwaitAndGoOn(Task<>& step, Steps& steps) {
    try {
        // Awaits a task that stays with the test, which can still cancel it. Only the step is
        // cancelled then, not this body, so its later waits work as usual.
        co_await step;
    } catch (const Cancelled&) {
        steps.push_back("step cancelled");
    }
    co_await Next(Phase::Update);
    steps.push_back("went on");
}

TEST_F(TaskTest, ACallerGoesOnAfterACancelledStep) {
    Task<> step = Delay(5);
    AwaitAndGoOn(step, steps).Forget();
    step.Cancel();
    loop.Step(0.01);
    EXPECT_THAT(steps, ElementsAre("step cancelled", "went on"));
}

Task<> Work(Steps& steps) {
    Undo undo{steps, "work"};
    co_await Delay(1);
    steps.push_back("worked");
}
Task<> AwaitShielded(Steps& steps) {
    Undo undo{steps, "waiting"};
    co_await Work(steps).Shielded();
}

TEST_F(TaskTest, AShieldedTaskOutlivesTheOneWhoWaits) {
    Task<> waiting = AwaitShielded(steps);
    // Ends the waiting body only. The shielded work goes on by itself and is done after its
    // second.
    waiting.Cancel();
    EXPECT_THAT(steps, ElementsAre("undo waiting"));
    loop.Run(1.1);
    EXPECT_THAT(steps, ElementsAre("undo waiting", "worked", "undo work"));
}

Task<int> Fail(bool atOnce) {
    // When told to fail at once, it throws before anyone can await it, so the task has to keep the
    // failure until then.
    if (!atOnce)
        co_await Next(Phase::Update);
    throw std::runtime_error("broken");
}
Task<> CatchFailure(bool atOnce, Steps& steps) {
    try {
        const int never = co_await Fail(atOnce);
        steps.push_back(std::to_string(never));
    } catch (const std::exception& failure) {
        steps.push_back(failure.what());
    }
}

TEST_F(TaskTest, FailuresReachTheOneWhoWaitsOrElseTheLogOnce) {
    for (const bool atOnce : {true, false}) {
        CatchFailure(atOnce, steps).Forget();
        loop.Step(0.01);
        EXPECT_THAT(Log::Entries(), IsEmpty());
        Fail(atOnce).Forget();
        loop.Step(0.01);
        EXPECT_EQ(Log::Entries().size(), 1u);
        // Both rounds expect an empty log at first and a single entry later.
        Log::Clear();
    }
    EXPECT_THAT(steps, ElementsAre("broken", "broken"));
}

TEST_F(TaskTest, ADroppedTaskIsCancelled) {
    { const Task<> dropped = Work(steps); }
    // The body had run up to its delay, otherwise there would be no Undo to unwind. The end of the
    // scope cancels it, so "worked" is missing.
    EXPECT_THAT(steps, ElementsAre("undo work"));
}

TEST_F(TaskTest, AnEmptyTaskIsRefused) {
    // Nothing is captured on purpose: parameters are kept in the coroutine, captures would stay in
    // the lambda.
    const auto await = [](Task<> task) -> Task<> { co_await task; };
    await({}).Forget();
    ASSERT_EQ(Log::Entries().size(), 1u);
    EXPECT_THAT(Log::Entries()[0].text, testing::HasSubstr("An empty task can't be awaited"));
}

TEST_F(TaskTest, AnEventsDeathCancelsThoseWhoWaitForIt) {
    auto event = std::make_unique<Event<>>();
    const auto wait = [](Event<>& awaited) -> Task<> { co_await awaited.Next(); };
    Task<> task = wait(*event);
    event.reset();
    EXPECT_TRUE(task.IsDone());
}

Task<> After(double seconds, std::string name, Steps& steps) {
    Undo undo{steps, name};
    co_await Delay(seconds);
    steps.push_back(name);
}

TEST_F(TaskTest, WhenAllWaitsForAllOrForTheFirstFailure) {
    Event<> event;
    Task<> all = WhenAll(After(1, "a", steps), event.Next(), Next(Phase::Late));
    // Enough for the delay and for the late phase, so only the event is still open.
    loop.Run(1.1);
    EXPECT_FALSE(all.IsDone());
    event();
    EXPECT_TRUE(all.IsDone());
    // With nothing to wait for it is done at once.
    EXPECT_TRUE(WhenAll(std::vector<Task<>>()).IsDone());

    steps.clear();
    const auto awaitAll = [](Steps& log) -> Task<> {
        try {
            co_await WhenAll(After(1, "a", log), Fail(false));
        } catch (const std::runtime_error& failure) {
            log.push_back(failure.what());
        }
    };
    awaitAll(steps).Forget();
    loop.Step(0.01);
    // The failure comes in the first frame. The sibling is unwound before the caller hears of it,
    // so nothing of the group still runs in the handler.
    EXPECT_THAT(steps, ElementsAre("undo a", "broken"));
}

TEST_F(TaskTest, WhenAnyGivesTheFirstAndCancelsTheOthers) {
    size_t first = 99;
    const auto awaitAny = [](size_t& result, Steps& log) -> Task<> {
        result = co_await WhenAny(After(2, "a", log), After(1, "b", log), After(3, "c", log));
    };
    awaitAny(first, steps).Forget();
    loop.Run(1.1);
    EXPECT_EQ(first, 1u);
    // "b" ends after one second and is at index 1. The others are then cancelled in the order they
    // were given, before the caller goes on.
    EXPECT_THAT(steps, ElementsAre("b", "undo b", "undo a", "undo c"));

    steps.clear();
    Task<size_t> cancelled = WhenAny(After(1, "a", steps), After(1, "b", steps));
    cancelled.Cancel();
    EXPECT_THAT(steps, ElementsAre("undo a", "undo b"));
}

TEST(CancellationSource, HasOneLiveTokenAndEndsWithItsParent) {
    auto owner = Make<Trackable>();
    CancellationSource source(owner->Lifetime());
    const CancellationToken first = source.Restart();
    const CancellationToken second = source.Restart();
    EXPECT_TRUE(first.IsCancelled());
    EXPECT_FALSE(second.IsCancelled());
    owner.reset();
    EXPECT_TRUE(second.IsCancelled());
    // A source whose parent has ended gives out tokens that are cancelled from the start, so
    // nothing new can begin on a dead object.
    EXPECT_TRUE(source.Restart().IsCancelled());
    EXPECT_FALSE(CancellationToken().IsCancelled());
}

Task<> CleanUpWith(CancellationSource& source, CancellationToken) {
    struct CleanUp {
        CancellationSource& source;
        // Runs while Restart is unwinding the old body, so Cancel is called on the source from
        // inside its own Restart.
        ~CleanUp() { source.Cancel(); }
    } cleanUp{source};
    co_await Next(Phase::Update);
}

TEST(CancellationSource, ACleanUpThatCancelsItSparesWhatComesNext) {
    const Program program;
    CancellationSource source;
    CleanUpWith(source, source.Restart()).Forget();
    // The new token may only come into force after the old body is unwound, or the clean-up would
    // cancel the very thing that replaces it.
    EXPECT_FALSE(source.Restart().IsCancelled());
}

} // namespace
