// The window that asks whether advertising may know the player: first the papers to accept, then the question itself.
// It lies over everything else. Its template is GDPR/ConsentDialog.
#pragma once

#include "engine/runtime/Callback.h"
#include "engine/scene/Operations.h"

namespace Korvane::Services {

// What the player has answered. It is kept among the preferences.
struct KorvaneConsentDialogData {
    enum AskState { Unknown, PolicyAccepted, PersonalizationAnswered, AgeAnswered };

    int askState = Unknown; // how far the questions got
    bool showPersonalized = false;
    bool underLaw = false; // which protects his data
    int userAge = 0;
    std::string country; // that decided about the law

    KorvaneConsentDialogData() = default;
    // As the publisher's library keeps the answer.
    explicit KorvaneConsentDialogData(int allowPersonalization);

    static void Describe(Engine::Description<KorvaneConsentDialogData>& d);
};

class KorvaneConsentDialog final : public Engine::Component {
public:
    using OnComplete = Engine::Callback<void(KorvaneConsentDialogData)>;
    // The answers as the first windows, made by the phone itself, handed them over. Nobody has them any more.
    struct OldNativeDialogData {
        std::string showPersonalized, isEuUser, userAge;
    };

    // The open window, or else a new one.
    static KorvaneConsentDialog& Instance();
    // The latest saved answers; none when nobody was ever asked.
    static std::optional<KorvaneConsentDialogData> SavedAnswers();

    // Asks what isn't answered yet, or with `forceAsk` everything from the papers or from the question on.
    void Show(OnComplete newOnComplete, bool forceAsk, bool newAskAge, int forceAge, bool showPolicyState);

    void OnPolicyAccepted();
    void OnPersonalDataAllowed();
    void OnPersonalDataDenied();
    void OpenPolicy();
    void OpenTerms();

    // What the publisher's library is told of the latest window.
    struct Report {
        std::string personalizationVariantName; // the page with the question
        std::string countrySource = "none";     // "sim", "locale" or "ip"
        bool isFirstTimeReceived = false;       // there was no earlier answer
        bool consentDialogShown = false;
    };
    static Report& TheReport();

    static void Describe(Engine::Description<KorvaneConsentDialog>& d);

protected:
    void OnCreate() override;
    void OnFrame() override;

private:
    using Data = KorvaneConsentDialogData;

    static Data GetAnsweredData();
    static void SaveAnsweredData(const Data& data);
    Engine::Task<> ProcessIfUnderLaw();
    bool DecideBy(const std::string& country);
    void SetIsUserUnderLaw(bool isUnderLaw, const std::string& country);
    void ShowDialog();
    void OnPersonalizationAsked();
    void CloseDialog(bool saveData);
    Engine::Task<> EnableDenyLater(float seconds);

    Engine::Ref<Engine::SceneObject> privacyDialog, personalizationDialog; // the two pages
    std::vector<Engine::Ref<Engine::SceneObject>> policyLinks, termsLinks; // not there while they lead nowhere
    Data answers;
    OnComplete onComplete;
    bool askAge = false, canBeDenied = false;
};

} // namespace Korvane::Services
