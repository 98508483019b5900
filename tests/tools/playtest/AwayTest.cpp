// Who closes the lid of the laptop comes back within one frame, which lasts as long as he was away. Whatever stood open
// meanwhile, the game goes on, and pays for that time once.
#include "AllWindows.h"

#include "Game/Controller/Bank/BankController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/UI/Bank/BankModal.h"

using namespace Game;
using Engine::Scenes;

namespace {

constexpr double Hour = 3600;

struct AwayTest : AllWindowsTest, testing::WithParamInterface<const char*> {
    static bool IsWelcomed() { return Scenes::Current().FindFirst<UI::BankModal>(); }
    static std::string Open() {
        std::string open;
        for (const auto* const window : Windows().Stack())
            open += window->Object().name + ' ';
        return open;
    }
    // Closes whatever stands in the way.
    void CloseUntilWelcomed() {
        for (int second = 0; second < 20 && !IsWelcomed(); second++) {
            if (Windows().Stack().size() > 1)
                Windows().StackTop()->Hide();
            playtest.Seconds(1);
        }
    }
};

// In the moment in which he leaves, a window comes, stands there or goes.
TEST_P(AwayTest, AnHourIsPaidOnceWhateverStoodOpen) {
    const std::string moment = GetParam();
    BuildEverything();
    const Core::ModalArguments arguments = WhatWindowsAreAbout();
    for (int second = 0; second < 60; second++) { // all that is new is celebrated
        if (Windows().Stack().size() > 1)
            Windows().StackTop()->Hide();
        playtest.Seconds(1);
    }
    for (const std::string& name : WindowsAboutThese()) {
        SCOPED_TRACE(name);
        Core::CanvasModal& window = Windows().Show(Engine::Template(name), arguments);
        playtest.Seconds(moment == "Opening" ? 0.1 : 1);
        if (moment == "Closing") {
            window.Hide();
            playtest.Frames(3);
        }
        const double before = Crowns(), income = Amount("MoneyGeneration");
        playtest.Frames(1, Hour);
        CloseUntilWelcomed();
        if (IsWelcomed()) // else the window that was about to go has done that
            Back();
        playtest.Seconds(1);
        EXPECT_NEAR((Crowns() - before) / (60 * income), 1, 0.05);
        EXPECT_EQ(Windows().Stack().size(), 1) << Open();
        Tap("HUDModal(0)/Dock/Staff");
        EXPECT_EQ(Windows().Stack().size(), 2) << Open();
        Back();
    }
}
INSTANTIATE_TEST_SUITE_P(, AwayTest, testing::Values("Opening", "Open", "Closing"),
                         [](const auto& moment) { return moment.param; });

} // namespace
