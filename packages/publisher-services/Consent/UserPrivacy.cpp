#include "packages/publisher-services/Consent/UserPrivacy.h"

#include "engine/runtime/Log.h"
#include "engine/runtime/Program.h"
#include "engine/runtime/Settings.h"
#include "packages/publisher-services/Consent/KorvaneConsentSimpleLocalizer.h"
#include "packages/publisher-services/Consent/KorvaneDialog.h"
#include "packages/publisher-services/Platform/CountryDetector.h"
#include "packages/publisher-services/Platform/SettingsSDK.h"

namespace Korvane::Services {

// Our own records need a server, and advertising that pays has to be told what. The other services live on phones; who
// stands in for them here tells nobody.
bool UserPrivacy::IsAnybodyCurious() const {
    return !SettingsSDK::Address("metricsServer").empty() || Engine::Settings::IsTold("adRevenue");
}

// Who opened the window and left without an answer has refused nothing.
bool UserPrivacy::CanShowPersonalizedAds() const {
    const auto saved = KorvaneConsentDialog::SavedAnswers();
    return !saved || saved->askState != KorvaneConsentDialogData::PersonalizationAnswered || saved->showPersonalized;
}

std::string UserPrivacy::Country() const {
    return Engine::Program::Part<CountryDetector>().Country();
}

void UserPrivacy::Init(const std::function<void()>& onDataCollected) {
    if (onDataCollected)
        onDataCollected();
}

void UserPrivacy::ShowDialog(int age, bool forceAsk) {
    KorvaneConsentDialog::Instance().Show({this, &UserPrivacy::ParseDialogData}, forceAsk, false, age, true);
}

void UserPrivacy::ResetConsent() {
    KorvaneConsentDialog::Instance().Show({this, &UserPrivacy::ParseDialogData}, true, false, UserAge(), false);
}

void UserPrivacy::ParseDialogData(const KorvaneConsentDialogData& data) {
    constexpr auto Translate = &KorvaneConsentSimpleLocalizer::Translate;
    answers = data;
    try {
        OnPrivacyDialogClose();
    } catch (const std::exception& failure) {
        Engine::Log::Error(std::string("Error in call OnPrivacyDialogClose: ") + failure.what());
    }
    KorvaneDialog::Instance().Show(Translate("Changed", "Consent was changed"),
                                   Translate("Restart", "Please restart game to apply changes."),
                                   Translate("Ok", "OK"));
}

} // namespace Korvane::Services
