// What the player allows the services to know about him. Nobody is asked at the start: until he refuses, advertising
// may be personalised.
#pragma once

#include "engine/runtime/Event.h"
#include "packages/publisher-services/Consent/KorvaneConsentDialog.h"

#include <functional>
#include <optional>

namespace Korvane::Services {

class UserPrivacy : public Engine::Trackable {
public:
    // A window with the question has closed.
    Engine::Event<> OnPrivacyDialogClose;
    bool IsShown() const { return answers.has_value(); }

    // Whether anybody learns something about the player at all.
    bool IsAnybodyCurious() const;
    bool CanShowPersonalizedAds() const;
    // As the latest window found out.
    bool IsEuUser() const { return answers && answers->underLaw; }
    int UserAge() const { return answers ? answers->userAge : 0; }
    bool IsKid() const { return false; }
    std::string Country() const;

    // Calls back at once.
    void Init(const std::function<void()>& onDataCollected);
    // Asks from the papers on what isn't answered yet, or with `forceAsk` everything.
    void ShowDialog(int age = 0, bool forceAsk = false);
    // Asks the question itself again.
    void ResetConsent();

private:
    void ParseDialogData(const KorvaneConsentDialogData& data);

    std::optional<KorvaneConsentDialogData> answers;
};

} // namespace Korvane::Services
