#include "packages/test-panel/GameplayTestSuiteConsolePanel.h"

#include "engine/device/Device.h"
#include "engine/runtime/Program.h"

namespace Korvane::TestingGameplay::UI {

using namespace Engine;

static Color ColorOf(LogLevel type) {
    switch (type) {
    case LogLevel::Info:
        return {1, 1, 1, 1};
    case LogLevel::Warning:
        return {1, 0.9215686f, 0.01568627f, 1};
    default:
        return {1, 0, 0, 1};
    }
}

void GameplayTestSuiteLogItemView::Init(const Tools::LogMessage& newMessage) {
    logMessage = newMessage;
    message->SetText(logMessage.message);
    logTypeImage->SetColor(ColorOf(logMessage.type));
}

void GameplayTestSuiteLogItemView::Describe(Description<GameplayTestSuiteLogItemView>& d) {
    d.Bases<Component>();
    d.Authored<&GameplayTestSuiteLogItemView::message, &GameplayTestSuiteLogItemView::logTypeImage>();
}

void GameplayTestSuiteLogInfoViewPopup::Init(const Tools::LogMessage& newMessage, const Color& logColor) {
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
    inactivePoolLog.emplace(objectsCount, [this] {
        SceneObject& view = logViewPrefab.Make(*logViewParent);
        view.SetActive(false);
        return view.Get<GameplayTestSuiteLogItemView>();
    });
    // What is logged meanwhile comes by the event.
    const std::vector<Tools::LogMessage> collected = console->LogMessages();
    for (const Tools::LogMessage& each : collected)
        NewLogHandler(each);
    console->OnNewLogReceived.AddListener(this, &GameplayTestSuiteConsolePanel::NewLogHandler);
}

void GameplayTestSuiteConsolePanel::NewLogHandler(const Tools::LogMessage& logMessage) {
    GameplayTestSuiteLogItemView& view = *inactivePoolLog->Pop();
    activePoolLog.push_back(&view);
    view.Object().SetActive(true);
    view.Init(logMessage);
    // A line that is used again listens already.
    view.OnClickLogItem.RemoveListener(this, &GameplayTestSuiteConsolePanel::ShowLogItemPopup);
    view.OnClickLogItem.AddListener(this, &GameplayTestSuiteConsolePanel::ShowLogItemPopup);
}

void GameplayTestSuiteConsolePanel::ShowLogItemPopup(const Tools::LogMessage& logMessage, const Color& logColor) {
    logInfoView->Object().SetActive(true);
    logInfoView->Init(logMessage, logColor);
}

// The lines go back from the last to the first, so that they come again in their order.
void GameplayTestSuiteConsolePanel::ClearLog() {
    console->ClearLogs();
    for (; !activePoolLog.empty(); activePoolLog.pop_back())
        inactivePoolLog->Push(activePoolLog.back());
}

void GameplayTestSuiteConsolePanel::Describe(Description<GameplayTestSuiteConsolePanel>& d) {
    d.Bases<Component>();
    d.Authored<&GameplayTestSuiteConsolePanel::logViewPrefab, &GameplayTestSuiteConsolePanel::logViewParent,
               &GameplayTestSuiteConsolePanel::objectsCount, &GameplayTestSuiteConsolePanel::logInfoView>();
}

} // namespace Korvane::TestingGameplay::UI
