#include "Game/UI/Settings/FeedbackUI.h"
#include "Game/UI/Settings/LanguageButton.h"
#include "Game/UI/Settings/LanguagePanel.h"
#include "Game/UI/Settings/NotificationsToggle.h"
#include "Game/UI/Settings/SettingsModal.h"
#include "engine/scene/Operations.h"

namespace Game::UI {

using Engine::Class;
using Engine::Operations;

void RegisterSettings() {
    Class::Register<FeedbackUI, LanguageButton, LanguagePanel, NotificationsToggle, SettingsModal>();
    Operations::Register("RateUsClick", &SettingsModal::RateUsClick);
    Operations::Register("SelectLanguageClick", &SettingsModal::SelectLanguageClick);
    Operations::Register("DiscordClick", &SettingsModal::DiscordClick);
    Operations::Register("ResetConsent", &SettingsModal::ResetConsent);
    Operations::Register("ShowFaq", &SettingsModal::ShowFaq);
    Operations::Register("SetModeReview", &FeedbackUI::SetModeReview);
    Operations::Register("SetModeFinish", &FeedbackUI::SetModeFinish);
    Operations::Register("SendReview", &FeedbackUI::SendReview);
    Operations::Register("SetScreenKeyboard", &FeedbackUI::SetScreenKeyboard);
}

} // namespace Game::UI
