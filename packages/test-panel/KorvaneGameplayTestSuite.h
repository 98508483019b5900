// The testers' panel, opened with the space key or by shaking the device: buttons that the game registers, the log, and
// a counter of frames. Once it was opened, a red dot tells that an error was logged.
//
//     KorvaneGameplayTestSuite::Instance()->AddButton("Money", "+1000", {this, &Cheats::AddMoney});
#pragma once

#include "packages/test-panel/GameplayTestSuitePopup.h"
#include "packages/test-panel/ShakeDetector.h"

#include <optional>

namespace Korvane::TestingGameplay {

class KorvaneGameplayTestSuite : public Engine::Component {
public:
    // None, and a warning in the log, while no scene has one.
    static KorvaneGameplayTestSuite* Instance();

    Engine::Event<> OnUpdateEvent; // once a frame
    Engine::Event<> OnOpenedTestPopupEvent, OnClosedTestPopupEvent;

    // Tabs stand in the order of their first buttons. The panel is built when it is first opened; what is registered
    // later isn't in it.
    void AddButton(const std::string& tabName, const std::string& buttonName, Engine::Callback<void()> buttonCallback);
    // Buttons that the panel has built already stay.
    void ClearTabButtonsInfo() { tabButtons.clear(); }
    // Gives the buttons that are there already their newest callbacks.
    void UpdateButtons();

    void ShowPopup();
    void ClosePopup();

    static void Describe(Engine::Description<KorvaneGameplayTestSuite>& d);

protected:
    void OnCreate() override;
    void OnFrame() override;
    void OnDestroy() override;

private:
    void OnSwitchFPSHandler();
    void OnClosedPopupEventHandler() { OnClosedTestPopupEvent(); }
    void UpdateFPS();
    void OnNewLogNotification(const Tools::LogMessage& logMessage);

    Engine::Ref<UI::GameplayTestSuitePopup> buttonsPopup;
    Engine::Ref<Engine::Text> fpsText;
    Engine::Ref<Engine::SceneObject> notificationImage; // the red dot
    std::optional<Tools::GameplayTestSuiteConsole> console;
    ShakeDetector shakeDetector;
    std::vector<TabButtonInfo> tabButtons;
    double deltaTime = 0; // of the latest frames, smoothed
    bool counterActive = false;
};

} // namespace Korvane::TestingGameplay
