#include "Core/Messenger/BroadcastMessenger.h"
#include "Core/Messenger/StrictMessenger.h"

#include "engine/runtime/Program.h"

#include <gmock/gmock.h>
#include <stdexcept>
#include <string>

using namespace Core;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// Takes the messages that contain one of its letters; fails on "!".
struct Consumer : Engine::Trackable {
    explicit Consumer(std::string wanted = "") : wanted(std::move(wanted)) {}

    bool Take(const std::string& message) {
        seen.push_back(message);
        if (message == "!")
            throw std::runtime_error("not this one");
        return message.find_first_of(wanted) != std::string::npos;
    }
    void Receive(const std::string& message) { Take(message); }

    std::string wanted;
    std::vector<std::string> seen;
};

class MessengerTest : public testing::Test {
protected:
    Engine::Program program;
    StrictMessenger<std::string> strict;
    BroadcastMessenger<std::string> broadcast;
};

} // namespace

TEST_F(MessengerTest, AStrictMessageWaitsForItsConsumer) {
    for (const char* message : {"a", "b", "c"})
        strict.Send(message);
    Consumer picky("b"), greedy("abc"), late("abc");
    strict.Listen({&picky, &Consumer::Take});
    EXPECT_THAT(picky.seen, ElementsAre("a", "b", "c"));
    strict.Listen({&greedy, &Consumer::Take});
    EXPECT_THAT(greedy.seen, ElementsAre("a", "c"));
    strict.Listen({&late, &Consumer::Take});
    EXPECT_THAT(late.seen, IsEmpty());

    strict.Send("a");
    EXPECT_EQ(picky.seen.back(), "a") << "everybody is asked, also after one has taken it";
    EXPECT_THAT(late.seen, ElementsAre("a"));
    Consumer last("abc");
    strict.Listen({&last, &Consumer::Take});
    EXPECT_THAT(last.seen, IsEmpty());
}

TEST_F(MessengerTest, AFailingConsumerLeavesTheMessageToOthers) {
    strict.Send("!");
    strict.Send("a");
    Consumer failing("a!"), second("!");
    strict.Listen({&failing, &Consumer::Take});
    EXPECT_THAT(failing.seen, ElementsAre("!", "a"));
    const auto& log = Engine::Log::Entries();
    ASSERT_EQ(log.size(), 2u);
    EXPECT_EQ(log[0].level, Engine::LogLevel::Error);
    EXPECT_THAT(log[0].text, HasSubstr("occured while handling"));
    EXPECT_EQ(log[1].level, Engine::LogLevel::Exception);
    EXPECT_THAT(log[1].text, HasSubstr("not this one"));
    strict.Listen({&second, [&](const std::string& message) { return second.seen.push_back(message), true; }});
    EXPECT_THAT(second.seen, ElementsAre("!"));
}

TEST_F(MessengerTest, HandlersAreForgottenByTargetAndMethodOrWithTheirTarget) {
    Consumer stays("a"), leaves("a"), dies("a");
    for (Consumer* consumer : {&stays, &stays, &leaves, &dies})
        strict.Listen({consumer, &Consumer::Take});
    strict.Forget({&leaves, &Consumer::Take});
    strict.Forget({&leaves, &Consumer::Take});
    dies.EndLifetime();
    strict.Send("a");
    EXPECT_THAT(stays.seen, ElementsAre("a")) << "once, though it came twice";
    EXPECT_THAT(leaves.seen, IsEmpty());
    EXPECT_THAT(dies.seen, IsEmpty());
}

TEST_F(MessengerTest, HandlersMaySendListenAndForgetWhileTheyAreCalled) {
    Consumer newcomer("abc"), first, second;
    strict.Listen({&first, [&](const std::string& message) {
                       first.seen.push_back(message);
                       strict.Forget({&second, &Consumer::Take});
                       strict.Listen({&newcomer, &Consumer::Take});
                       if (message == "a")
                           strict.Send("b");
                       return false;
                   }});
    strict.Listen({&second, &Consumer::Take});
    strict.Send("a");
    EXPECT_THAT(first.seen, ElementsAre("a", "b"));
    EXPECT_THAT(second.seen, ElementsAre("a")) << "it listened when the message was sent";
    EXPECT_THAT(newcomer.seen, ElementsAre("b")) << "it came during the delivery of a";

    // Both take the only message while the first of them is still being offered it.
    strict.Forget({&newcomer, &Consumer::Take});
    Consumer outer, inner("a");
    strict.Listen({&outer, [&](const std::string&) {
                       strict.Listen({&inner, &Consumer::Take});
                       return true;
                   }});
    EXPECT_THAT(inner.seen, ElementsAre("a"));
}

TEST_F(MessengerTest, ABroadcastReachesAllListenersOfTheMoment) {
    broadcast.Send("nobody hears this");
    Consumer failing, receiver;
    broadcast.Listen({&failing, &Consumer::Receive});
    broadcast.Listen({&receiver, &Consumer::Receive});
    broadcast.Send("!");
    EXPECT_THAT(receiver.seen, ElementsAre("!"));
    EXPECT_THAT(Engine::Log::Entries().back().text, HasSubstr("occured while delivering"));
    broadcast.Forget({&receiver, &Consumer::Receive});
    broadcast.Send("a");
    EXPECT_THAT(receiver.seen, ElementsAre("!"));
    EXPECT_THAT(failing.seen, ElementsAre("!", "a"));
}
