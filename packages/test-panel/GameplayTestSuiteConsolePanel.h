// The page that shows the log, a line for each message. A tap on one tells more of it.
#pragma once

#include "engine/canvas/Shape.h"
#include "engine/canvas/Text.h"
#include "engine/scene/References.h"
#include "engine/scene/Template.h"
#include "packages/test-panel/GameplayTestSuiteConsole.h"
#include "packages/test-panel/PoolManager.h"

#include <optional>

namespace Korvane::TestingGameplay::UI {

class GameplayTestSuiteLogItemView : public Engine::Component {
public:
    Engine::Event<Tools::LogMessage, Engine::Color> OnClickLogItem;

    void Init(const Tools::LogMessage& newMessage);
    void ShowLogInfo() { OnClickLogItem(logMessage, logTypeImage->GetColor()); }
    void ResetStateObject() { Object().SetActive(false); }

    static void Describe(Engine::Description<GameplayTestSuiteLogItemView>& d);

private:
    Engine::Ref<Engine::Text> message;
    Engine::Ref<Engine::Shape> logTypeImage;
    Tools::LogMessage logMessage;
};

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

    Engine::Template logViewPrefab;
    Engine::Ref<Engine::SceneObject> logViewParent;
    int objectsCount = 1; // lines made in advance
    Engine::Ref<GameplayTestSuiteLogInfoViewPopup> logInfoView;

    Tools::GameplayTestSuiteConsole* console = nullptr;
    std::optional<FastPool::PoolManager<GameplayTestSuiteLogItemView>> inactivePoolLog;
    std::vector<GameplayTestSuiteLogItemView*> activePoolLog;
};

} // namespace Korvane::TestingGameplay::UI
