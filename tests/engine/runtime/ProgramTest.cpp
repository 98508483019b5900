/*
 * Checks the life of a Program: its parts are made on first request, kept as one object each, and
 * destroyed in reverse order, after which another Program can start. Tasks that still wait at its
 * end are cancelled while the Program can still be found.
 */
#include "engine/runtime/Program.h"

#include <gmock/gmock.h>

using namespace Engine;
using testing::ElementsAre;

namespace {

struct Ground {
    std::vector<std::string>* order = nullptr;
    // The pointer must have been set before the program ends, as it is used without a check.
    ~Ground() { order->push_back("ground"); }
};
struct House : Trackable {
    // Asking for Ground here finishes it before House, so House is destroyed first and may use it
    // in its destructor.
    Ground& ground = Program::Part<Ground>();
    ~House() override {
        EXPECT_EQ(&Program::Part<House>(), this); // it still finds itself while it ends
        ground.order->push_back("house");
    }
};

TEST(Program, PartsGoInReverseOrderAndTheNextProgramStartsAnew) {
    std::vector<std::string> order;
    EXPECT_THROW(Program::Current(), std::logic_error);
    for (int run = 0; run < 2; run++) {
        Program program;
        EXPECT_THROW(Program(), std::logic_error);
        EXPECT_EQ(&Program::Current(), &program);
        const House& house = Program::Part<House>();
        EXPECT_EQ(&Program::Part<House>(), &house);
        // A null pointer in the second run too shows that Ground was made anew.
        EXPECT_EQ(house.ground.order, nullptr);
        house.ground.order = &order;
    }
    EXPECT_THAT(order, ElementsAre("house", "ground", "house", "ground"));
    EXPECT_EQ(Program::Find(), nullptr);
}

TEST(Program, ItsEndCancelsWhatStillWaits) {
    std::vector<std::string> order;
    struct Undo {
        std::vector<std::string>& order;
        // Runs as the coroutine unwinds, and notes whether the Program could still be found then.
        ~Undo() { order.push_back(Program::Find() ? "undone" : "too late"); }
    };
    const auto wait = [](std::vector<std::string>& log) -> Task<> {
        const Undo undo{log};
        try {
            co_await Next(Phase::Update);
        } catch (const Cancelled&) {
            Delay(1).Forget(); // whatever starts now can't wait any more
            throw;
        }
    };
    const auto waitForQuit = [](std::vector<std::string>& log) -> Task<> {
        const Undo undo{log};
        // This one waits for an event instead of a phase, and has to be cancelled just the same.
        co_await Program::Current().OnQuit.Next();
    };
    {
        Program program;
        wait(order).Forget();
        waitForQuit(order).Forget();
    }
    EXPECT_THAT(order, ElementsAre("undone", "undone"));
}

} // namespace
