/*
 * Runs whole games around the feedback controller and checks when it shows the review window and
 * which mail link it opens. A GameRun starts a game at a chosen hour with a chosen save folder and
 * counts the windows. Runs that share a folder act as restarts by the same player, so what one run
 * remembers reaches the next through the saves. Links are caught at the Device's OnLink.
 */
#include "packages/feedback/FeedbackController.h"

#include "engine/device/Device.h"
#include "packages/feedback/FeedbackBehaviour.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

using namespace Engine;
using Korvane::Services::FeedbackController;

namespace {

// One run of a game with a review window of its own.
struct GameRun {
    // The hours count from a fixed start date, so a later run is one with a larger number.
    explicit GameRun(const std::filesystem::path& saves, double hours = 0, std::string settings = "")
        : program({.applicationId = "org.example.game",
                   .version = "1.2",
                   .saveFolder = saves,
                   .settings = std::move(settings),
                   .startDate = DateTime(2030, 5, 1).Ticks() + TimeSpan::FromHours(hours).Ticks()}),
          controller(*FeedbackController::Instance()) {
        controller.ShowReviewCustomAction = {&controller, [this] { shows++; }};
    }
    // Has to stand before the controller: members are made in this order, and the controller is
    // fetched from the running game.
    Program program;
    FeedbackController& controller;
    int shows = 0;
};

} // namespace

TEST(FeedbackController, DoesNotAskTooOften) {
    const ContentFolder player;
    {
        GameRun run(player.Path());
        run.controller.ShowReviewCustom(false);
        run.program.Loop().Run(30);
        // Neither of these two calls adds a window so soon after the first; passing true does.
        run.controller.ShowReviewCustom(false);
        run.controller.ShowReviewNativeOrCustom();
        EXPECT_EQ(run.shows, 1);
        run.controller.ShowReviewCustom(true);
        EXPECT_EQ(run.shows, 2) << "the player asked for it";
    }
    // Two hours after the first run the pause still holds, after 25 it is over.
    for (const auto& [hours, shows] : {std::pair(2, 0), std::pair(25, 1)}) {
        GameRun run(player.Path(), hours);
        run.controller.ShowReviewCustom(false);
        EXPECT_EQ(run.shows, shows) << hours;
    }
    // The last window was at hour 25, so the pause is over and KeepShow alone holds the window
    // back.
    GameRun run(player.Path(), 100);
    run.controller.KeepShow.Set(false);
    run.controller.ShowReviewCustom(false);
    EXPECT_EQ(run.shows, 0);
    run.controller.ShowReviewCustom(true);
    EXPECT_EQ(run.shows, 1);
}

TEST(FeedbackController, WithoutAWindowNothingIsShownAndNothingBlocked) {
    GameRun run({});
    run.controller.ShowReviewCustomAction = {};
    run.controller.ShowReviewCustom(false);
    // A request that could show nothing logs an error and doesn't start the pause.
    EXPECT_FALSE(run.controller.IsCooldown());
    EXPECT_EQ(Log::Entries().back().level, LogLevel::Error);
}

TEST(FeedbackController, ALetterReachesTheMailAsItWasWritten) {
    GameRun run({}, 0, R"({"reviewMail": "pip@example.org"})");
    std::string opened;
    Program::Part<Device>().OnLink.AddListener(&run.controller, [&](const std::string& link) { opened = link; });
    run.controller.SendReview("Soup & bread?\n100%");
    EXPECT_THAT(opened, testing::StartsWith("mailto:pip@example.org?subject=Feedback%20org.example.game%20v1.2%20"
                                            "%28Linux%29&body=Soup%20%26%20bread%3F%0A100%25%0A%0ADebug%20data%3A%0A"));
    // The one left separates subject from body. An unescaped one from the letter would cut the
    // body short.
    EXPECT_EQ(std::ranges::count(opened, '&'), 1);
}

TEST(FeedbackController, WithoutAddressesNothingIsOpened) {
    GameRun run({});
    Program::Part<Device>().OnLink.AddListener(&run.controller, [](const std::string& link) { ADD_FAILURE() << link; });
    run.controller.SendReview("Soup");
    run.controller.ShowReviewNativeOrStorePage();
}
