/*
 * Joins the page of buttons and the page of the log in one window, shows one of them at a time and
 * reports its closing by an event.
 */
#include "packages/test-panel/GameplayTestSuitePopup.h"

namespace Korvane::TestingGameplay::UI {

void GameplayTestSuitePopup::Init(const std::vector<TabButtonInfo>& tabButtons,
                                  Tools::GameplayTestSuiteConsole& console) {
    // The exchange sets the flag and returns its former value: the first call sees false and
    // builds, a later one sees true and leaves.
    if (std::exchange(isInited, true))
        return;
    cheatButtonPanel->Init(tabButtons);
    consolePanel->Init(console);
    // Errors from before the first opening light the dot here, since the suite passes them over
    // until the popup is built.
    notificationImage->SetActive(std::ranges::any_of(console.LogMessages(), &Tools::LogMessage::IsError));
}

void GameplayTestSuitePopup::ShowConsole() {
    consoleWindow->SetActive(true);
    cheatButtonsWindow->SetActive(false);
    notificationImage->SetActive(false);
}

void GameplayTestSuitePopup::ShowCheatButtons() {
    consoleWindow->SetActive(false);
    cheatButtonsWindow->SetActive(true);
}

void GameplayTestSuitePopup::Close() {
    // Hidden first, so that the listeners of OnClosed find the panel already inactive.
    Object().SetActive(false);
    OnClosed();
}

void GameplayTestSuitePopup::Describe(Engine::Description<GameplayTestSuitePopup>& d) {
    d.Bases<Component>();
    d.Authored<&GameplayTestSuitePopup::cheatButtonPanel, &GameplayTestSuitePopup::consolePanel,
               &GameplayTestSuitePopup::cheatButtonsWindow, &GameplayTestSuitePopup::consoleWindow,
               &GameplayTestSuitePopup::notificationImage>();
}

} // namespace Korvane::TestingGameplay::UI
