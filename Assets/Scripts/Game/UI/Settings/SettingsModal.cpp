#include "Game/UI/Settings/SettingsModal.h"

#include "Core/Audio/AudioController.h"
#include "Core/Modals/ModalsController.h"
#include "Core/Notifications/LocalNotification.h"
#include "Game/Data/BuildInfo.h"
#include "Game/UI/Settings/LanguagePanel.h"
#include "engine/canvas/Text.h"
#include "engine/canvas/Toggle.h"
#include "engine/device/Device.h"
#include "engine/runtime/Program.h"
#include "engine/runtime/Settings.h"
#include "packages/feedback/FeedbackController.h"
#include "packages/help-pages/WebViewController.h"
#include "packages/localization/LocalizeText.h"
#include "packages/publisher-services/Consent/UserPrivacy.h"
#include "packages/publisher-services/IKorvane.h"
#include "packages/publisher-services/KorvaneLocator.h"

namespace Game::UI {

using Korvane::Services::FeedbackController;
using Korvane::WebViewFaq::WebViewController;

static void LeaveOut(const Engine::Ref<Engine::SceneObject>& button, bool isUseless) {
    if (button && isUseless)
        button->SetActive(false);
}

void SettingsModal::OnStart() {
    Bind(musicToggle, musicLine, "settings_music_", audioController->IsMusicEnabled);
    Bind(soundToggle, soundLine, "settings_sound_", audioController->IsSoundEnabled);
    Say(versionLabel, "V" + Engine::Program::Current().Options().version + "(" + buildInfo->versionCode + ")");

    const auto* const feedback = FeedbackController::Instance();
    const auto* const help = WebViewController::IsInstanced() ? WebViewController::Instance() : nullptr;
    LeaveOut(rateButton, !feedback || (feedback->StorePage().empty() && feedback->ReviewMail().empty()));
    LeaveOut(helpButton, !help || help->GetUrl().empty());
    LeaveOut(discordButton, Invitation().empty());
    LeaveOut(noticesRow, !Core::LocalNotification::IsDeviceThere());
    LeaveOut(consentButton, !Korvane::Services::KorvaneLocator::UserPrivacyData().IsAnybodyCurious());
}

template <class Preference>
void SettingsModal::Bind(const Engine::Ref<Engine::Toggle>& toggle,
                         const Engine::Ref<Korvane::Localization::LocalizeText>& line, const std::string& key,
                         Preference& preference) {
    if (!toggle)
        return;
    const auto tell = [line, key](bool isOn) { Say(line, key + (isOn ? "on" : "off")); };
    toggle->SetOn(preference);
    tell(preference);
    toggle->OnValueChanged.AddListener(this, [tell, &preference](bool isOn) {
        preference.Set(isOn);
        tell(isOn);
    });
}

std::string SettingsModal::Invitation() const {
    return Engine::Settings::Address("chatInvitation", discordURL);
}

void SettingsModal::RateUsClick() {
    if (auto* const feedback = FeedbackController::Instance())
        feedback->ShowReviewCustom(true, true);
}

void SettingsModal::SelectLanguageClick() {
    modals->Show<LanguagePanel>();
}

void SettingsModal::DiscordClick() {
    if (const std::string address = Invitation(); !address.empty())
        Engine::Program::Part<Engine::Device>().OpenLink(address);
}

void SettingsModal::ResetConsent() {
    Korvane::Services::KorvaneLocator::GetPlugin().ResetConsent();
}

void SettingsModal::ShowFaq() {
    WebViewController::Show();
}

void SettingsModal::Describe(Engine::Description<SettingsModal>& d) {
    d.Bases<Component>();
    d.Authored<&SettingsModal::discordURL, &SettingsModal::versionLabel, &SettingsModal::musicToggle,
               &SettingsModal::soundToggle, &SettingsModal::musicLine, &SettingsModal::soundLine,
               &SettingsModal::noticesRow, &SettingsModal::helpButton, &SettingsModal::rateButton,
               &SettingsModal::discordButton, &SettingsModal::consentButton>();
    d.Injected(&SettingsModal::audioController, &SettingsModal::buildInfo, &SettingsModal::modals);
}

} // namespace Game::UI
