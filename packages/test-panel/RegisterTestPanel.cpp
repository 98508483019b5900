#include "packages/test-panel/RegisterTestPanel.h"

#include "engine/canvas/InterfaceKeys.h"
#include "engine/scene/Operations.h"
#include "packages/test-panel/KorvaneGameplayTestSuite.h"

namespace Korvane::TestingGameplay {

using Engine::Operations;
using namespace UI;

void RegisterTestPanel() {
    Engine::RegisterInterface();
    Engine::Class::Register<KorvaneGameplayTestSuite, GameplayTestSuitePopup, GameplayTestSuiteCheatButtonPanel,
                            GameplayTestSuiteTabButton, GameplayTestSuiteButton, GameplayTestSuiteButtonsContainer,
                            GameplayTestSuiteConsolePanel, GameplayTestSuiteLogItemView,
                            GameplayTestSuiteLogInfoViewPopup, Managers::GameplayTestSuiteLogItemsManager>();
    Operations::Register("ShowConsole", &GameplayTestSuitePopup::ShowConsole);
    Operations::Register("ShowCheatButtons", &GameplayTestSuitePopup::ShowCheatButtons);
    Operations::Register("SwitchFPSCounter", &GameplayTestSuitePopup::SwitchFPSCounter);
    Operations::Register("Close", &GameplayTestSuitePopup::Close);
    Operations::Register("SwitchTabButton", &GameplayTestSuiteTabButton::SwitchTabButton);
    Operations::Register("OnClick", &GameplayTestSuiteButton::OnClick);
    Operations::Register("ClearLog", &GameplayTestSuiteConsolePanel::ClearLog);
    Operations::Register("CopyToClipboard", &GameplayTestSuiteConsolePanel::CopyToClipboard);
    Operations::Register("ShowLogInfo", &GameplayTestSuiteLogItemView::ShowLogInfo);
    Operations::Register("Close", &GameplayTestSuiteLogInfoViewPopup::Close);
    Operations::Register("CopyToClipboard", &GameplayTestSuiteLogInfoViewPopup::CopyToClipboard);
}

} // namespace Korvane::TestingGameplay
