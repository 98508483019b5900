/*
 * Passes calls on to KorvaneApplication once Init has run, and answers with empty values before
 * that. Init also reports how the player's consent came about, from what KorvaneConsentDialog has
 * noted, so the dialog has to be done by then.
 */
#include "packages/publisher-services/Platform/KorvaneAds.h"

#include "engine/runtime/Log.h"
#include "packages/publisher-services/Consent/UserPrivacy.h"
#include "packages/publisher-services/KorvaneLocator.h"
#include "packages/publisher-services/Platform/KorvaneApplication.h"

namespace Korvane::Services {

void KorvaneAds::Init(bool isPersonalizedEnabled) {
    // Has to come before the events below, since SendEvent drops everything while this is false.
    hasSdk = true;
    const bool isStarted = KorvaneApplication::Init(isPersonalizedEnabled, KorvaneLocator::UserPrivacyData().Country());
    Engine::Log::Info(isStarted ? "KorvaneAds: started" : "KorvaneAds: not started");
    const auto& [page, source, isFirstTime, wasShown] = KorvaneConsentDialog::TheReport();
    if (!isFirstTime || !isStarted)
        return;
    // A player who was shown the question and declined sends "show_pers", then "disable_pers"; one
    // who wasn't shown it sends the second alone.
    if (wasShown)
        SendEvent({"show_pers", page, source});
    SendEvent({isPersonalizedEnabled ? "enable_pers" : "disable_pers", page, source});
}

void KorvaneAds::SendEvent(const std::vector<std::string>& texts) const {
    if (hasSdk)
        KorvaneApplication::LogEvent(texts);
}

std::string KorvaneAds::GetUserIds() const {
    return hasSdk ? KorvaneApplication::GetUser() : "";
}

std::string KorvaneAds::GetReferrer() {
    // An empty answer isn't kept, so the next call asks again.
    if (hasSdk && cachedReferrer.empty())
        cachedReferrer = KorvaneApplication::GetReferrer();
    return cachedReferrer;
}

int64_t KorvaneAds::GetReferrerInstallTime() const {
    return hasSdk ? KorvaneApplication::GetReferrerInstallTime() : 0;
}

void KorvaneAds::Describe(Engine::Description<KorvaneAds>& d) {
    d.Bases<Component>();
}

} // namespace Korvane::Services
