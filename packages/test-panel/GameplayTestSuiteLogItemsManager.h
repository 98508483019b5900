// The lines in which the console shows the log. Those that were cleared away are used again.
#pragma once

#include "engine/canvas/Shape.h"
#include "engine/canvas/Text.h"
#include "engine/scene/References.h"
#include "engine/scene/Template.h"
#include "packages/test-panel/GameplayTestSuiteConsole.h"
#include "packages/test-panel/PoolManager.h"

#include <optional>

namespace Korvane::TestingGameplay {

namespace UI {

class GameplayTestSuiteLogItemView : public Engine::Component, public FastPool::IPoolable {
public:
    Engine::Event<Tools::LogMessage, Engine::Color> OnClickLogItem;

    void Init(const Tools::LogMessage& newMessage);
    void ShowLogInfo() { OnClickLogItem(logMessage, logTypeImage->GetColor()); }
    void ResetStateObject() override { Object().SetActive(false); }

    static void Describe(Engine::Description<GameplayTestSuiteLogItemView>& d);

private:
    Engine::Ref<Engine::Text> message;
    Engine::Ref<Engine::Shape> logTypeImage;
    Tools::LogMessage logMessage;
};

} // namespace UI

namespace Managers {

class GameplayTestSuiteLogItemsManager : public Engine::Component {
public:
    void Init();
    // A line that can be seen, below those that are there.
    UI::GameplayTestSuiteLogItemView& PopLogView();
    void PushLogView(UI::GameplayTestSuiteLogItemView& view);
    void ClearLogs();

    static void Describe(Engine::Description<GameplayTestSuiteLogItemsManager>& d);

private:
    UI::GameplayTestSuiteLogItemView* CreateLogViewItem();

    Engine::Template logViewPrefab;
    Engine::Ref<Engine::SceneObject> logViewParent;
    int objectsCount = 1; // lines made in advance
    std::optional<FastPool::PoolManager<UI::GameplayTestSuiteLogItemView>> inactivePoolLog;
    std::vector<UI::GameplayTestSuiteLogItemView*> activePoolLog;
};

} // namespace Managers
} // namespace Korvane::TestingGameplay
