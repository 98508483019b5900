/*
 * Checks Callback, Event and the log's message event, mostly for what happens when listeners come,
 * go, fail or die. Each listener belongs to a Trackable, and its end silences the callbacks bound
 * to it. An Event calls its listeners in the order they were added, and many tests therefore
 * record the calls and compare the whole sequence. The tests that look at the log create a Program
 * first.
 */
#include "engine/runtime/Program.h"

#include <gmock/gmock.h>

using namespace Engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Base : Trackable {
    std::vector<int> heard;
    void Hear(int value) { heard.push_back(value); }
    // Returns a value, yet also fits a Callback<void(int)>, which drops it.
    int Twice(int value) { return 2 * value; }
};
struct Hearer : Base {
    void HearText(const std::string& text, int value) { heard.push_back(int(text.size()) + value); }
};

TEST(Callback, EqualsOthersOfTheSameTargetAndMethod) {
    using Hear = Callback<void(int)>;
    Hearer a, b;
    int sum = 0;
    const auto small = [&](int value) { sum += value; };
    // Holds a string besides the reference, so it is larger than the other lambda and has
    // something to copy and destroy.
    const auto large = [&sum, text = std::string("large")](int value) { sum += value * int(text.size()); };
    const Hear kept(&a, large);

    EXPECT_EQ(Hear(&a, &Hearer::Hear), Hear(&a, &Hearer::Hear));
    // Naming the method through the base makes no difference: it is the same object and the same
    // function.
    EXPECT_EQ(Hear(&a, &Hearer::Hear), Hear(static_cast<Base*>(&a), &Base::Hear));
    EXPECT_EQ(Hear(&a, small), Hear(&a, small));
    EXPECT_EQ(kept, Hear(kept));

    EXPECT_NE(Hear(&a, &Hearer::Hear), Hear(&b, &Hearer::Hear));
    EXPECT_NE(Hear(&a, &Hearer::Hear), Hear(&a, &Hearer::Twice));
    EXPECT_NE(Hear(&a, small), Hear(&b, small));
    EXPECT_NE(Hear(&a, small), kept);
    EXPECT_NE(Hear(), kept);
    kept(2);
    // Just kept was called: 2 times the 5 letters of "large". Comparing callbacks runs none of
    // them.
    EXPECT_EQ(sum, 10);
}

TEST(Callback, GivesTheDefaultOnceItsTargetIsGone) {
    auto hearer = Make<Hearer>();
    const Callback<int(int)> twice{hearer.get(), &Hearer::Twice};
    // A lambda may take fewer arguments than the callback passes.
    const Callback<int(int)> seven{hearer.get(), [] { return 7; }};
    EXPECT_EQ(twice(4), 8);
    EXPECT_EQ(seven(4), 7);
    hearer.reset();
    EXPECT_FALSE(twice);
    // A call after the target's end is allowed and gives an int's default, 0, just as an empty
    // callback does.
    EXPECT_EQ(twice(4), 0);
    EXPECT_EQ(Callback<int(int)>()(4), 0);
}

TEST(Event, CallsListenersInOrderUntilTheyAreRemovedOrDie) {
    Event<int> event;
    std::vector<int> order;
    Hearer method;
    auto lambda = Make<Trackable>();
    event.AddListener(&method, &Hearer::Hear);
    event.AddListener(lambda.get(), [&](int value) { order.push_back(value); });
    event.AddBaseListener(&method, [&] { order.push_back(-1); });
    event(1);
    // Takes away this one method; the lambda that belongs to the same object stays until
    // RemoveListeners.
    event.RemoveListener(&method, &Hearer::Hear);
    event(2);
    lambda.reset();
    event(3);
    event.RemoveListeners(&method);
    event(4);
    EXPECT_THAT(method.heard, ElementsAre(1));
    // The first raise adds 1 and -1, the second 2 and -1. In the third the lambda's owner is dead,
    // which leaves -1, and the fourth finds nobody.
    EXPECT_THAT(order, ElementsAre(1, -1, 2, -1, -1));
}

TEST(Event, AListenerAddedTwiceRunsTwiceAndLeavesAtOnce) {
    Event<> event;
    Trackable owner;
    int calls = 0;
    const auto count = [calls = &calls] { ++*calls; };
    event.AddBaseListener(&owner, count);
    event.AddListener(&owner, count);
    event();
    EXPECT_EQ(calls, 2);
    // Also finds the one added with AddListener, so after two calls none is left.
    event.RemoveBaseListener(&owner, count);
    event.RemoveBaseListener(&owner, count);
    event();
    EXPECT_EQ(calls, 2);
}

TEST(Event, SubscribesBeforeItReplays) {
    Event<std::string, int> event;
    Hearer hearer;
    // The values after the method are replayed to the new listener at once: 3 letters and 10 make
    // 13. The later raise gives 1 and 1.
    event.AddListener(&hearer, &Hearer::HearText, "abc", 10);
    event("a", 1);
    EXPECT_THAT(hearer.heard, ElementsAre(13, 2));

    Event<int> nested;
    Trackable owner;
    std::vector<int> heard;
    nested.AddListener(
        &owner,
        [&](int value) {
            // The replay of 1 raises 2 from inside, and the listener hears it only because it was
            // subscribed before the replay began. The condition keeps it from going on forever.
            heard.push_back(value);
            if (value == 1)
                nested(2);
        },
        1);
    EXPECT_THAT(heard, ElementsAre(1, 2));
}

TEST(Event, ListenersMayChangeTheListWhileItRuns) {
    Event<> event;
    Trackable first, second, added;
    std::vector<std::string> calls;
    const std::string own = "a text long enough to live on the heap"; // the running lambda must not move
    event.AddListener(&first, [&, own] {
        event.RemoveListeners(&first);
        // The second listener is still waiting for its turn in this raise and must not be called
        // any more.
        event.RemoveListeners(&second);
        // So many additions make the list grow while one of its lambdas runs. They are not called
        // before the next raise.
        for (int i = 0; i < 100; i++)
            event.AddListener(&added, [&] { calls.push_back("added"); });
        calls.push_back(own);
    });
    event.AddListener(&second, [&] { calls.push_back("second"); });
    event();
    EXPECT_THAT(calls, ElementsAre(own));
    event();
    // One call from the first raise and 100 from the second; the first listener removed itself.
    EXPECT_EQ(calls.size(), 101u);
}

TEST(Event, ListenersMayDestroyTheEventAndTheirObject) {
    auto event = std::make_unique<Event<int>>();
    auto dying = Make<Hearer>();
    Hearer later;
    event->AddListener(dying.get(), [&, copy = std::string(100, 'x')](int) {
        dying.reset();
        event.reset();
        // The lambda's own copy must outlive both its owner and the event until the call returns.
        EXPECT_EQ(copy.size(), 100u);
    });
    event->AddListener(&later, &Hearer::Hear);
    (*event)(1);
    EXPECT_EQ(event, nullptr);
    // With the event gone the raise ends, although this listener is still alive.
    EXPECT_THAT(later.heard, IsEmpty());
}

TEST(Event, AllListenersSeeTheValuesOfTheRaise) {
    Event<std::string> event;
    Trackable owner;
    std::string source = "before", seen;
    event.AddListener(&owner, [&] { source = "after"; });
    event.AddListener(&owner, [&](const std::string& text) { seen = text; });
    // The first listener changes this very variable, so the raise must hold its own copy of the
    // value for the second one to see "before".
    event(source);
    EXPECT_EQ(seen, "before");
}

TEST(Event, FailuresReachTheRaiserUnlessIsolated) {
    Program program;
    Event<int> event;
    Trackable owner;
    Hearer after;
    const auto fail = [] { throw std::runtime_error("no luck"); };
    event.AddListenerOnce(&owner, fail);
    event.AddListener(&after, &Hearer::Hear);
    // Doesn't throw: the failure of a listener added for one call is logged, and the next listener
    // still hears the 1.
    event(1);
    ASSERT_EQ(Log::Entries().size(), 1u);
    EXPECT_EQ(Log::Entries()[0].level, LogLevel::Exception);
    EXPECT_EQ(Log::Entries()[0].text, "A listener failed: no luck");

    // Removed and added again so that it comes after the failing listener; otherwise it would hear
    // the 3 before the throw.
    event.RemoveListeners(&after);
    event.AddListener(&owner, fail);
    event.AddListener(&after, &Hearer::Hear);
    event.RaiseIsolated(2);
    EXPECT_EQ(Log::Entries().size(), 2u);
    EXPECT_THROW(event(3), std::runtime_error);
    // The 3 is missing because a plain raise stops at the first ordinary listener that throws,
    // while RaiseIsolated logs it and goes on.
    EXPECT_THAT(after.heard, ElementsAre(1, 2));
}

TEST(Event, OnceIsOnceForEachSubscription) {
    Event<int> event;
    Hearer hearer;
    event.AddListenerOnce(&hearer, &Hearer::Hear);
    event.AddListenerOnce(&hearer, &Hearer::Hear);
    event(1);
    event(2);
    // The same method added twice counts as two subscriptions; each is used up by the first raise.
    EXPECT_THAT(hearer.heard, ElementsAre(1, 1));
}

TEST(Log, TellsAfterwardsWhatSubscribersLogged) {
    Program program;
    Trackable owner;
    std::vector<std::string> heard;
    Log::OnMessage().AddListener(&owner, [&](const LogEntry& entry) {
        heard.push_back(entry.text);
        // Logs from inside the telling. Without a limit, each message would lead to another one.
        Log::Info("heard " + entry.text);
    });
    Log::Warning("rain");
    EXPECT_THAT(heard, ElementsAre("rain", "heard rain")); // and no word about that
    // The three are "rain", "heard rain" and "heard heard rain"; the last is kept but told to
    // nobody.
    EXPECT_EQ(Log::Entries().size(), 3u);
}

} // namespace
