// The page that shows the log, a line for each message. A tap on one tells more of it.
#pragma once

#include "packages/test-panel/GameplayTestSuiteLogItemsManager.h"

namespace Korvane::TestingGameplay::UI {

class GameplayTestSuiteLogInfoViewPopup : public Engine::Component {
public:
    void Init(const Tools::LogMessage& newMessage, const Engine::Color& logColor);
    void Close() { Object().SetActive(false); }
    void CopyToClipboard();

    static void Describe(Engine::Description<GameplayTestSuiteLogInfoViewPopup>& d);

private:
    Engine::Ref<Engine::Text> message, stackTrace;
    Engine::Ref<Engine::Shape> logTypeImage;
    Tools::LogMessage logMessage;
};

class GameplayTestSuiteConsolePanel : public Engine::Component {
public:
    // Shows what the console has collected, and from then on every new message.
    void Init(Tools::GameplayTestSuiteConsole& newConsole);
    void ClearLog();
    void CopyToClipboard() { console->CopyLogsToClipboard(); }

    static void Describe(Engine::Description<GameplayTestSuiteConsolePanel>& d);

private:
    void NewLogHandler(const Tools::LogMessage& logMessage);
    void ShowLogItemPopup(const Tools::LogMessage& logMessage, const Engine::Color& logColor);

    Engine::Ref<Managers::GameplayTestSuiteLogItemsManager> logItemsManager;
    Engine::Ref<GameplayTestSuiteLogInfoViewPopup> logInfoView;

    Tools::GameplayTestSuiteConsole* console = nullptr;
};

} // namespace Korvane::TestingGameplay::UI
