// The panel itself, with two pages: the buttons and the log.
#pragma once

#include "packages/test-panel/GameplayTestSuiteCheatButtonPanel.h"
#include "packages/test-panel/GameplayTestSuiteConsolePanel.h"

namespace Korvane::TestingGameplay::UI {

class GameplayTestSuitePopup : public Engine::Component {
public:
    Engine::Event<> OnClosed, OnSwitchFPS;

    // Builds both pages, once. From then on the red dot tells of errors, of earlier ones too.
    void Init(const std::vector<TabButtonInfo>& tabButtons, Tools::GameplayTestSuiteConsole& console);
    bool IsInited() const { return isInited; }
    void UpdateButtons(const std::vector<TabButtonInfo>& tabButtons) { cheatButtonPanel->UpdateButtons(tabButtons); }

    // Whoever looks at the log has seen its errors: the red dot goes out.
    void ShowConsole();
    void ShowCheatButtons();
    void SwitchFPSCounter() { OnSwitchFPS(); }
    void Close();

    static void Describe(Engine::Description<GameplayTestSuitePopup>& d);

private:
    Engine::Ref<GameplayTestSuiteCheatButtonPanel> cheatButtonPanel;
    Engine::Ref<GameplayTestSuiteConsolePanel> consolePanel;
    Engine::Ref<Engine::SceneObject> cheatButtonsWindow, consoleWindow, notificationImage;
    bool isInited = false;
};

} // namespace Korvane::TestingGameplay::UI
