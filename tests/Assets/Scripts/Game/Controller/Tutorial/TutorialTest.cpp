/*
 * Tests that a lesson is recorded as finished once, however many runs of it end. The fixture joins
 * a controller to a fresh slot and writes each OnFinished call down as name and skips, so tests
 * can compare what was announced with what the slot keeps.
 */
#include "Game/Controller/Tutorial/TutorialController.h"
#include "Game/Data/TutorialSlot.h"

#include <gmock/gmock.h>

using Game::Controller::TutorialController;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Tutorial : testing::Test {
    // Declared before the controller, which is built on it.
    const std::shared_ptr<Game::Data::TutorialSlot> slot = Engine::Make<Game::Data::TutorialSlot>();
    const std::shared_ptr<TutorialController> tutorial = Engine::Make<TutorialController>(*slot);
    std::vector<std::string> told;
    Engine::Trackable listener;

    Tutorial() {
        tutorial->OnFinished.AddListener(&listener, [this](const std::string& name, int skips) {
            told.push_back(name + " " + std::to_string(skips));
        });
    }
};

TEST_F(Tutorial, ALessonIsFinishedOnceAndForGood) {
    const auto first = tutorial->TryStart("build"), second = tutorial->TryStart("build");
    ASSERT_TRUE(first && second);
    EXPECT_TRUE(tutorial->IsStartable("build")) << "it only runs";
    tutorial->Finish(first, 2);
    // The second run ends after the lesson is done, so its 0 skips are neither told nor recorded.
    tutorial->Finish(second, 0);

    EXPECT_THAT(told, ElementsAre("build 2"));
    EXPECT_THAT(slot->finishedScenarios, ElementsAre("build"));
    EXPECT_TRUE(slot->IsDirty(0));
    EXPECT_FALSE(tutorial->TryStart("build"));
}

TEST_F(Tutorial, ManyFinishAtOnceButOnlyRunningOnesAreTold) {
    const auto running = tutorial->TryStart("hire");
    // "build" is named twice but recorded once, and isn't told since it never ran.
    tutorial->Finish({"build", "hire", "build"});
    EXPECT_THAT(told, ElementsAre("hire 0"));
    EXPECT_THAT(slot->finishedScenarios, ElementsAre("build", "hire"));

    tutorial->Finish(running, 0);
    EXPECT_EQ(told.size(), 1);
}

} // namespace
