#include "packages/publisher-services/Consent/KorvaneConsentDialog.h"

#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/device/Preferences.h"
#include "engine/runtime/Letters.h"
#include "engine/runtime/Program.h"
#include "engine/runtime/Words.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "packages/publisher-services/Consent/DelayShow.h"
#include "packages/publisher-services/Platform/CountryDetector.h"
#include "packages/publisher-services/Platform/KorvaneApplication.h"
#include "packages/publisher-services/Platform/SettingsSDK.h"
#include "packages/publisher-services/Platform/WWWLoader.h"

#include <algorithm>

namespace Korvane::Services {

using namespace Engine;

constexpr char PrefsKey[] = "KorvaneConsentDialogData";

// Where the law protects the player's data. Greece and the United Kingdom go by their European names.
constexpr std::string_view GdprCountries[] = {"BE", "BG", "CZ", "DK", "DE", "EE", "IE", "EL", "ES", "FR", "HR",
                                              "IT", "CY", "LV", "LT", "LU", "HU", "MT", "NL", "AT", "PL", "PT",
                                              "RO", "SI", "SK", "FI", "SE", "UK", "HK", "CN", "SG", "US"};

KorvaneConsentDialogData::KorvaneConsentDialogData(int allowPersonalization) {
    if (allowPersonalization <= 0)
        return;
    askState = PersonalizationAnswered;
    showPersonalized = allowPersonalization == 1;
    underLaw = true;
}

KorvaneConsentDialog& KorvaneConsentDialog::Instance() {
    Scenes& scenes = Scenes::Current();
    if (auto* const open = scenes.FindFirst<KorvaneConsentDialog>(true))
        return *open;
    if (auto* const made = Template("GDPR/ConsentDialog").Make(scenes.Lasting()).Get<KorvaneConsentDialog>())
        return *made;
    throw std::runtime_error("The template GDPR/ConsentDialog has no KorvaneConsentDialog.");
}

KorvaneConsentDialog::Report& KorvaneConsentDialog::TheReport() {
    return Program::Part<Report>();
}

void KorvaneConsentDialog::OnCreate() {
    TheReport().personalizationVariantName = personalizationDialog->name;
    privacyDialog->SetActive(false);
    personalizationDialog->SetActive(false);
    for (const auto& link : policyLinks)
        link->SetActive(!SettingsSDK::GetPolicyUrl().empty());
    for (const auto& link : termsLinks)
        link->SetActive(!SettingsSDK::GetTermsUrl().empty());
}

// Nothing behind it hears the back key.
void KorvaneConsentDialog::OnFrame() {
    Program::Part<Input>().Take(Key::Back);
}

void KorvaneConsentDialog::Show(OnComplete newOnComplete, bool forceAsk, bool newAskAge, int forceAge,
                                bool showPolicyState) {
    onComplete = std::move(newOnComplete);
    askAge = newAskAge;
    TheReport().consentDialogShown = false;
    answers = GetAnsweredData();
    if (forceAsk)
        answers.askState = showPolicyState ? Data::Unknown : Data::PolicyAccepted;
    if (forceAge > 0)
        answers.userAge = forceAge;
    if (answers.askState == Data::Unknown)
        ProcessIfUnderLaw().Forget();
    else
        ShowDialog();
}

std::optional<KorvaneConsentDialogData> KorvaneConsentDialog::SavedAnswers() {
    const std::string saved = Program::Part<Preferences>().Text(PrefsKey);
    if (saved.empty())
        return std::nullopt;
    try {
        Data data;
        FromJson(data, Json::Parse(saved, PrefsKey));
        return data;
    } catch (const std::exception&) {
        return std::nullopt; // he is asked anew
    }
}

KorvaneConsentDialogData KorvaneConsentDialog::GetAnsweredData() {
    if (const auto saved = SavedAnswers()) {
        Log::Info("Use consent from player prefs: " + ToJson(*saved).Dump());
        TheReport().isFirstTimeReceived = false;
        return *saved;
    }
    const int allowed = KorvaneApplication::IsAllowedPersonalization();
    TheReport().isFirstTimeReceived = allowed < 1;
    if (allowed >= 1)
        Log::Info("Use consent from native save: " + std::to_string(allowed));
    const Data data(allowed);
    SaveAnsweredData(data);
    return data;
}

void KorvaneConsentDialog::SaveAnsweredData(const Data& data) {
    auto& preferences = Program::Part<Preferences>();
    preferences.Set(PrefsKey, ToJson(data).Dump());
    preferences.Save();
}

void KorvaneConsentDialog::SetIsUserUnderLaw(bool isUnderLaw, const std::string& country) {
    answers.country = country;
    answers.underLaw = isUnderLaw;
    if (isUnderLaw)
        return;
    answers.showPersonalized = true;
    answers.askState = Data::PersonalizationAnswered;
}

bool KorvaneConsentDialog::DecideBy(const std::string& country) {
    const std::string code = ToUpper(Trimmed(country));
    if (code.size() < 2)
        return false;
    SetIsUserUnderLaw(std::ranges::find(GdprCountries, code) != std::end(GdprCountries), country);
    return true;
}

Task<> KorvaneConsentDialog::ProcessIfUnderLaw() {
    std::string& source = TheReport().countrySource;
    answers.underLaw = true;
    if (DecideBy(KorvaneApplication::GetCountry())) {
        source = "sim";
        co_return ShowDialog();
    }
    const WWWLoaderResult answer = co_await WWWLoader::Load(SettingsSDK::Address("countryServer"), 5);
    if (answer.IsSuccess() && !answer.result.empty()) {
        const LawReply reply(answer.result);
        source = "ip";
        SetIsUserUnderLaw(reply.isUnderLaw,
                          CountryDetector::IsCountryCode(reply.country) ? ToUpper(reply.country) : "");
        ShowDialog();
    } else if (DecideBy(KorvaneApplication::GetCountryFromLocale())) {
        source = "locale";
        ShowDialog();
    } else {
        source = "none";
        answers.showPersonalized = false;
        SetIsUserUnderLaw(true, "");
        CloseDialog(false);
    }
}

void KorvaneConsentDialog::ShowDialog() {
    switch (answers.askState) {
    case Data::Unknown:
        return privacyDialog->SetActive(true);
    case Data::PolicyAccepted:
        return OnPolicyAccepted();
    case Data::PersonalizationAnswered:
        return OnPersonalizationAsked();
    default:
        return CloseDialog(true);
    }
}

void KorvaneConsentDialog::OnPolicyAccepted() {
    TheReport().consentDialogShown = true;
    answers.askState = Data::PolicyAccepted;
    privacyDialog->SetActive(false);
    personalizationDialog->SetActive(true);
    const DelayShow* const delay = personalizationDialog->Get<DelayShow>();
    canBeDenied = !delay;
    if (delay)
        EnableDenyLater(delay->Seconds()).Forget();
}

Task<> KorvaneConsentDialog::EnableDenyLater(float seconds) {
    co_await Delay(seconds);
    canBeDenied = true;
}

void KorvaneConsentDialog::OnPersonalDataAllowed() {
    answers.showPersonalized = true;
    OnPersonalizationAsked();
}

void KorvaneConsentDialog::OnPersonalDataDenied() {
    if (!canBeDenied)
        return;
    answers.showPersonalized = false;
    OnPersonalizationAsked();
}

void KorvaneConsentDialog::OnPersonalizationAsked() {
    personalizationDialog->SetActive(false);
    answers.askState = Data::PersonalizationAnswered;
    CloseDialog(true);
}

void KorvaneConsentDialog::CloseDialog(bool saveData) {
    if (Object().IsDestroyed())
        return;
    if (saveData)
        SaveAnsweredData(answers);
    Object().Destroy();
    onComplete(answers);
}

static void Open(const std::string& document) {
    if (!document.empty())
        Program::Part<Device>().OpenLink(document);
}

void KorvaneConsentDialog::OpenPolicy() {
    Open(SettingsSDK::GetPolicyUrl());
}

void KorvaneConsentDialog::OpenTerms() {
    Open(SettingsSDK::GetTermsUrl());
}

void KorvaneConsentDialogData::Describe(Description<KorvaneConsentDialogData>& d) {
    using Data = KorvaneConsentDialogData;
    d.Saved("AskState", &Data::askState);
    d.Saved("ShowPersonalized", &Data::showPersonalized);
    d.Saved("UnderLaw", &Data::underLaw);
    d.Saved("UserAge", &Data::userAge);
    d.Saved("Country", &Data::country);
}

void KorvaneConsentDialog::Describe(Description<KorvaneConsentDialog>& d) {
    d.Bases<Component>();
    d.Authored<&KorvaneConsentDialog::privacyDialog, &KorvaneConsentDialog::personalizationDialog,
               &KorvaneConsentDialog::policyLinks, &KorvaneConsentDialog::termsLinks>();
}

} // namespace Korvane::Services
