#include "packages/publisher-services/Consent/UserPrivacy.h"

#include "engine/runtime/Program.h"
#include "packages/localization/Localizator.h"
#include "packages/publisher-services/Consent/KorvaneDialog.h"
#include "packages/publisher-services/Platform/CountryDetector.h"

namespace Korvane::Services {

using Localization::Localizator::Get;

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
    answers = data;
    OnPrivacyDialogClose.RaiseIsolated();
    KorvaneDialog::Instance().Show(Get("consent_changed"), Get("consent_restart"), Get("consent_ok"));
}

} // namespace Korvane::Services
