// Writes one of the consent's texts on its object, in the language of the player's device: it may be none of the
// game's. In English, and in languages that nobody translated into, the text of the file stays.
#pragma once

#include "engine/scene/Component.h"

namespace Korvane::Services {

class KorvaneConsentSimpleLocalizer final : public Engine::Component {
public:
    // The keys of the table Localization/consent.
    enum class MessageCode {
        ConsentNotice,
        IfYouWantToSee,
        CheckOut,
        Allow,
        Deny,
        TapToDeny,
        PrivacyPolicy,
        PleaseRead,
        Accept,
        TermsOfService
    };

    // The text of that key in the language of the player's device, or else this one.
    static std::string Translate(const std::string& key, const std::string& english);

    static void Describe(Engine::Description<KorvaneConsentSimpleLocalizer>& d);

protected:
    void OnEnable() override;

private:
    MessageCode id = MessageCode::ConsentNotice;
    bool uppercase = false;
};

} // namespace Korvane::Services
