#include "engine/runtime/Program.h"

#include <gmock/gmock.h>

using namespace Engine;
using testing::ElementsAre;

namespace {

struct Walker : Trackable {
    Event<int> OnStep;
    std::vector<int>* steps;
    explicit Walker(std::vector<int>& steps) : steps(&steps) {}
    Task<> Go() {
        std::vector<int>* const log = steps;
        struct Undo {
            std::vector<int>* log;
            ~Undo() { log->push_back(-1); }
        } undo{log};
        log->push_back(0);
        const int first = co_await OnStep.Next();
        log->push_back(first);
        co_await Delay(0.5);
        log->push_back(100);
        co_await Delay(0.5);
        log->push_back(200);
    }
};

TEST(Task, RunsOnEventsAndFramesAndEndsWithItsObject) {
    Program program;
    std::vector<int> steps;
    auto walker = Make<Walker>(steps);
    walker->Go().Forget();
    walker->OnStep(7);
    program.Loop().Run(0.49);
    EXPECT_THAT(steps, ElementsAre(0, 7));
    program.Loop().Run(0.02);
    EXPECT_THAT(steps, ElementsAre(0, 7, 100));
    walker.reset();
    program.Loop().Run(2);
    EXPECT_THAT(steps, ElementsAre(0, 7, 100, -1));
}

} // namespace
