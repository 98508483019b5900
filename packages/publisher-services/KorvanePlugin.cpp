#include "packages/publisher-services/KorvanePlugin.h"

#include "packages/localization/RegisterLocalization.h"
#include "packages/publisher-services/Ads/Film.h"
#include "packages/publisher-services/Consent/DelayShow.h"
#include "packages/publisher-services/Consent/KorvaneConsentSimpleLocalizer.h"
#include "packages/publisher-services/Consent/KorvaneDialog.h"
#include "packages/publisher-services/Consent/UserPrivacy.h"
#include "packages/publisher-services/KorvaneLocator.h"
#include "packages/publisher-services/Platform/KorvaneIDSettings.h"
#include "packages/publisher-services/Platform/SettingsSDK.h"

namespace Korvane::Services {

// The game waits so long for the services.
constexpr double StartDelay = 1.5;

void RegisterPublisherServices() {
    Localization::RegisterLocalization();
    Engine::Class::Register<KorvanePlugin, Film, SettingsSDK, KorvaneIDSettings, KorvaneConsentDialog, KorvaneDialog,
                            KorvaneConsentSimpleLocalizer, DelayShow>();
    using Engine::Operations;
    Operations::Register("Close", &Film::Close);
    Operations::Register("OnPolicyAccepted", &KorvaneConsentDialog::OnPolicyAccepted);
    Operations::Register("OnPersonalDataAllowed", &KorvaneConsentDialog::OnPersonalDataAllowed);
    Operations::Register("OnPersonalDataDenied", &KorvaneConsentDialog::OnPersonalDataDenied);
    Operations::Register("OpenPolicy", &KorvaneConsentDialog::OpenPolicy);
    Operations::Register("OpenTerms", &KorvaneConsentDialog::OpenTerms);
    Operations::Register("Hide", &KorvaneDialog::Hide);
}

void KorvanePlugin::Describe(Engine::Description<KorvanePlugin>& d) {
    d.Bases<Component>();
}

void KorvanePlugin::OnCreate() {
    SingletonBehaviour::OnCreate();
    if (Instance() != this)
        return;
    ads->OnRewardedAdsLoaded.AddListener(this, [this] { OnRewardedAdsLoaded(); });
    ads->LoadRewarded();
    ExecuteWithDelay(StartDelay, [this] {
        isSdkInited = true;
        OnSdkInited();
    });
}

void KorvanePlugin::ResetConsent() {
    KorvaneLocator::UserPrivacyData().ResetConsent();
}

void KorvanePlugin::ExecuteWithDelay(double delay, Action callback) {
    if (!callback)
        return;
    const std::lock_guard guard(lock);
    pendingExecutions.push_back({delay, std::move(callback)});
}

// Late in the frame, so that everything runs in a later one.
void KorvanePlugin::OnLateFrame() {
    std::vector<Execution> executions;
    {
        const std::lock_guard guard(lock);
        executions.swap(pendingExecutions);
    }
    for (Execution& execution : executions)
        Execute(std::move(execution)).Forget();
}

Engine::Task<> KorvanePlugin::Execute(Execution execution) {
    co_await Engine::Delay(execution.delay, Engine::Clock::Unscaled);
    execution.action();
}

} // namespace Korvane::Services
