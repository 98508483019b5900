/*
 * Shows the console's messages as lines and opens a popup with the details of the one that was
 * tapped. Messages, whether collected earlier or new, go through NewLogHandler, which takes a line
 * from the items manager and fills it. The line's click event then carries its message and colour
 * to ShowLogItemPopup.
 */
#include "packages/test-panel/GameplayTestSuiteConsolePanel.h"

#include "engine/device/Device.h"
#include "engine/runtime/Program.h"

namespace Korvane::TestingGameplay::UI {

using namespace Engine;

void GameplayTestSuiteLogInfoViewPopup::Init(const Tools::LogMessage& newMessage, const Color& logColor) {
    // A copy, because the console may drop the message while the popup is still open, and
    // CopyToClipboard needs it later.
    logMessage = newMessage;
    message->SetText(logMessage.message);
    stackTrace->SetText(logMessage.stackTrace);
    logTypeImage->SetColor(logColor);
}

void GameplayTestSuiteLogInfoViewPopup::CopyToClipboard() {
    Program::Part<Device>().SetClipboard(logMessage.Whole());
}

void GameplayTestSuiteLogInfoViewPopup::Describe(Description<GameplayTestSuiteLogInfoViewPopup>& d) {
    d.Bases<Component>();
    d.Authored<&GameplayTestSuiteLogInfoViewPopup::message, &GameplayTestSuiteLogInfoViewPopup::stackTrace,
               &GameplayTestSuiteLogInfoViewPopup::logTypeImage>();
}

void GameplayTestSuiteConsolePanel::Init(Tools::GameplayTestSuiteConsole& newConsole) {
    console = &newConsole;
    // Must come before the first NewLogHandler, since this makes the pool from which the lines are
    // taken.
    logItemsManager->Init();
    // What is logged meanwhile comes by the event.
    const std::vector<Tools::LogMessage> collected = console->LogMessages();
    for (const Tools::LogMessage& each : collected)
        NewLogHandler(each);
    console->OnNewLogReceived.AddListener(this, &GameplayTestSuiteConsolePanel::NewLogHandler);
}

void GameplayTestSuiteConsolePanel::NewLogHandler(const Tools::LogMessage& logMessage) {
    // With a full list this is the oldest line, still bearing its former message until Init
    // overwrites it.
    GameplayTestSuiteLogItemView& view = logItemsManager->PopLogView();
    view.Init(logMessage);
    // A line that is used again listens already.
    view.OnClickLogItem.RemoveListener(this, &GameplayTestSuiteConsolePanel::ShowLogItemPopup);
    view.OnClickLogItem.AddListener(this, &GameplayTestSuiteConsolePanel::ShowLogItemPopup);
}

// The colour comes from the line itself, so the popup needs no rule of its own for the message's
// type.
void GameplayTestSuiteConsolePanel::ShowLogItemPopup(const Tools::LogMessage& logMessage, const Color& logColor) {
    logInfoView->Object().SetActive(true);
    logInfoView->Init(logMessage, logColor);
}

// Messages and lines are held apart, so both are emptied. With the lines alone gone, the old
// messages would still be in the text that CopyToClipboard takes.
void GameplayTestSuiteConsolePanel::ClearLog() {
    console->ClearLogs();
    logItemsManager->ClearLogs();
}

void GameplayTestSuiteConsolePanel::Describe(Description<GameplayTestSuiteConsolePanel>& d) {
    d.Bases<Component>();
    d.Authored<&GameplayTestSuiteConsolePanel::logItemsManager, &GameplayTestSuiteConsolePanel::logInfoView>();
}

} // namespace Korvane::TestingGameplay::UI
