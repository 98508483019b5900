/*
 * Starts the publisher's services step by step and passes the game's calls on to them. PreInit
 * prepares currency, analytics, country and consent; OnGdprDialogClosed then leads to Init, which
 * schedules the advertisements and the wait for Facebook. Analytics get their values when the
 * mediation client reports that it is initialized. The delayed steps go through the same locked
 * list as the game's own ExecuteWithDelay calls, and OnLateFrame sets them going, so nothing
 * advances without frames.
 */
#include "packages/publisher-services/KorvanePlugin.h"

#include "packages/localization/RegisterLocalization.h"
#include "packages/publisher-services/Ads/Film.h"
#include "packages/publisher-services/Ads/MediationClient.h"
#include "packages/publisher-services/Analytics/AnalyticsFactory.h"
#include "packages/publisher-services/Analytics/AnalyticsManager.h"
#include "packages/publisher-services/Analytics/FacebookAnalytics.h"
#include "packages/publisher-services/Consent/DelayShow.h"
#include "packages/publisher-services/Consent/KorvaneConsentSimpleLocalizer.h"
#include "packages/publisher-services/Consent/KorvaneDialog.h"
#include "packages/publisher-services/Consent/UserPrivacy.h"
#include "packages/publisher-services/KorvaneLocator.h"
#include "packages/publisher-services/Platform/CountryDetector.h"
#include "packages/publisher-services/Platform/CurrencyConverter.h"
#include "packages/publisher-services/Platform/KorvaneAds.h"
#include "packages/publisher-services/Platform/KorvaneIDSettings.h"
#include "packages/publisher-services/Platform/SettingsSDK.h"

namespace Korvane::Services {

using namespace Engine;

// The game waits so long for the services, and for the social network a little longer.
constexpr double StartDelay = 1.5;
// Counted from the start of the check: when nothing ends the wait sooner, OnSdkInited comes about
// 1.5 + 5 = 6.5 seconds after Init.
constexpr double LongestWaitForFacebook = 5;

void RegisterPublisherServices() {
    Localization::RegisterLocalization();
    Class::Register<KorvanePlugin, KorvaneAds, AnalyticsManager, Film, SettingsSDK, KorvaneIDSettings,
                    KorvaneConsentDialog, KorvaneDialog, KorvaneConsentSimpleLocalizer, DelayShow>();
    // Whoever asks for an operation does so by this text, so a change here has to be made there
    // too.
    Operations::Register("Close", &Film::Close);
    Operations::Register("OnPolicyAccepted", &KorvaneConsentDialog::OnPolicyAccepted);
    Operations::Register("OnPersonalDataAllowed", &KorvaneConsentDialog::OnPersonalDataAllowed);
    Operations::Register("OnPersonalDataDenied", &KorvaneConsentDialog::OnPersonalDataDenied);
    Operations::Register("OpenPolicy", &KorvaneConsentDialog::OpenPolicy);
    Operations::Register("OpenTerms", &KorvaneConsentDialog::OpenTerms);
    Operations::Register("Hide", &KorvaneDialog::Hide);
}

void KorvanePlugin::Describe(Description<KorvanePlugin>& d) {
    d.Bases<Component>();
    d.Authored<&KorvanePlugin::adInitDelayTime, &KorvanePlugin::loadInterstitialAtInit,
               &KorvanePlugin::loadRewardedAtInit, &KorvanePlugin::interstitialMinimalDelay,
               &KorvanePlugin::nativeMinimalShowRate, &KorvanePlugin::scenes>();
}

void KorvanePlugin::OnCreate() {
    // The base class settles first who the instance is. A second plugin isn't it and starts no
    // services.
    SingletonBehaviour::OnCreate();
    if (Instance() == this)
        PreInit();
}

void KorvanePlugin::PreInit() {
    Program::Part<CurrencyConverter>().Init();
    // The methods that pass analytics on count on this pointer from here on.
    analyticsManager = &Object().GetOrAdd<AnalyticsManager>();
    Program::Part<CountryDetector>().Init();
    UserPrivacy& privacy = KorvaneLocator::UserPrivacyData();
    // The other networks stop at the next start; our own records name nobody from now on.
    privacy.OnPrivacyDialogClose.AddListener(this, [&privacy] {
        AnalyticsFactory::GetWrapperFor(AnalyticsNetwork::KorvaneMetrics)
            .SetCollectDataAvailable(privacy.CanShowPersonalizedAds());
    });
    // privacy.Init calls back before it returns, so this listener must be in place first, or the
    // start could be missed. It listens once, so that a later closing doesn't set the services up
    // again.
    OnGdprDialogClosed.AddListenerOnce(this, &KorvanePlugin::Init);
    privacy.Init([this] { OnPolicyCheckerClosed(); });
}

void KorvanePlugin::Init() {
    korvaneAds = &Object().GetOrAdd<KorvaneAds>();
    // A negative authored delay counts as none: -2 becomes 0. Even then InitAds doesn't run inside
    // Init, since the action waits for OnLateFrame.
    ExecuteWithDelay(std::max(adInitDelayTime, 0.0f), [this] { InitAds(); });
    // Both delays count from the same moment, so the order isn't fixed: with an adInitDelayTime of
    // 3 the check begins before InitAds.
    ExecuteWithDelay(StartDelay, [this] { FacebookCheckRoutine().Forget(); });
}

// Analytics start with the service that finds advertisements, before anybody else hears of it.
void KorvanePlugin::InitAds() {
    // Added before the manager is made, so that an initialization set off by its making would
    // still be heard.
    Program::Part<MediationClient>().OnInitialized.AddListenerOnce(this, &KorvanePlugin::InitAnalytics);
    Log::Info("Init SDK with ADS!");
    adsManager = Engine::Make<AdsManager>(interstitialMinimalDelay, nativeMinimalShowRate, loadInterstitialAtInit,
                                          loadRewardedAtInit);
    // Raised again as the plugin's own event, so listeners can register before the manager exists.
    adsManager->OnRewardedAdsLoaded.AddListener(this, [this] { OnRewardedAdsLoaded(); });
}

void KorvanePlugin::InitAnalytics() {
    // Consent is read at this moment, so an answer saved since the start already counts.
    analyticsManager->SetValues(KorvaneLocator::UserPrivacyData().CanShowPersonalizedAds());
}

// Who refused personalised advertising has no social network to wait for.
Task<> KorvanePlugin::FacebookCheckRoutine(Action onComplete) {
    const double latest = FrameLoop::Current().Now(Clock::Unscaled) + LongestWaitForFacebook;
    const auto& facebook = static_cast<FacebookAnalytics&>(AnalyticsFactory::GetWrapperFor(AnalyticsNetwork::Facebook));
    // The references stay valid because `latest` and `facebook` live in the coroutine as long as
    // the wait does. Consent is read anew at each check, so a refusal in the meantime ends the
    // wait.
    const auto isOver = [&] {
        return facebook.IsClientInitialized() || !KorvaneLocator::UserPrivacyData().CanShowPersonalizedAds() ||
               FrameLoop::Current().Now(Clock::Unscaled) >= latest;
    };
    co_await Until(isOver);
    if (onComplete)
        onComplete();
    // The exchange returns the old value: a second run still calls its own onComplete but doesn't
    // raise the event again. The flag is already set when the listeners run.
    if (!std::exchange(isSdkInited, true))
        OnSdkInited();
}

void KorvanePlugin::LoadSceneOnInited() {
    // The authored list gives the order: with A, B, C and A active, B is next. From the last
    // scene, or from one that isn't listed, it goes nowhere.
    const auto active = std::ranges::find(scenes, Scenes::Current().Active().Name());
    if (active != scenes.end() && active + 1 != scenes.end())
        GoOnTo(active[1]).Forget();
}

// The name is taken by value, so the coroutine keeps it through the loading even if `scenes` is
// gone by then.
Task<> KorvanePlugin::GoOnTo(std::string name) {
    Scenes& all = Scenes::Current();
    // Remembered before the switch, because afterwards Active() would give the new scene. The old
    // one is closed last, when its successor is already active.
    Scene& before = all.Active();
    Scene* const next = co_await all.Load(std::move(name));
    all.SetActive(*next);
    all.Close(before);
}

void KorvanePlugin::ExecuteWithDelay(double delay, Action callback) {
    // An empty std::function would throw when its time came.
    if (!callback)
        return;
    const std::lock_guard guard(lock);
    // The delay starts to count when OnLateFrame takes the entry, not here.
    pendingExecutions.push_back({delay, std::move(callback)});
}

// Late in the frame, so that everything runs in a later one.
void KorvanePlugin::OnLateFrame() {
    if (adsManager)
        adsManager->OnUpdate();
    OnUpdateEvent();
    std::vector<Execution> executions;
    {
        // The lock is held just for the swap, so other threads needn't wait while the delays are
        // started. What they add from then on goes into the emptied list and is taken in the next
        // frame.
        const std::lock_guard guard(lock);
        executions.swap(pendingExecutions);
    }
    for (Execution& execution : executions)
        InternalExecute(std::move(execution)).Forget();
}

// Owns its execution by value, since the vector in OnLateFrame is gone long before the delay is
// over.
Task<> KorvanePlugin::InternalExecute(Execution execution) {
    co_await Delay(execution.delay, Clock::Unscaled);
    execution.action();
}

void KorvanePlugin::LoadInterstitial() {
    if (adsManager)
        adsManager->LoadInterstitial();
}

void KorvanePlugin::LoadRewarded() {
    if (adsManager)
        adsManager->LoadRewarded();
}

// Before InitAds has made the manager the request is dropped, and onClose isn't called. The same
// holds for both actions of a rewarded video.
void KorvanePlugin::ShowInterstitial(Action onClose) {
    if (adsManager)
        adsManager->ShowInterstitial(onClose);
}

void KorvanePlugin::ShowRewardedVideoAd(Action onWatchCompleted, Action onClose) {
    if (adsManager)
        adsManager->ShowRewarded(onWatchCompleted, onClose);
}

void KorvanePlugin::ShowBanner(bool positionAtBottom) {
    if (adsManager)
        adsManager->ShowBanner(positionAtBottom);
}

void KorvanePlugin::HideBanner() {
    if (adsManager)
        adsManager->HideBanner();
}

void KorvanePlugin::DisableAds() {
    if (adsManager)
        adsManager->DisableInterstitialAds();
    HideBanner();
}

void KorvanePlugin::CallOnImpressionDataUpdate(const Impression& impression) {
    OnImpressionTrackedEvent(impression);
    analyticsManager->ImpressionLevelTrackRevenue(impression);
}

void KorvanePlugin::ResetConsent() {
    KorvaneLocator::UserPrivacyData().ResetConsent();
}

void KorvanePlugin::RequestForgetUser() {
    // Sent before the window opens, so the request doesn't depend on what the player answers
    // there.
    SendEvent("forget_request", {AnalyticsNetwork::Korvane});
    ResetConsent();
}

void KorvanePlugin::SetUserProperties(const AnalyticsProperties& properties, AnalyticsNetwork targetNetwork) {
    analyticsManager->SetUserProperties(properties, targetNetwork);
}

void KorvanePlugin::SetUserProperty(const std::string& title, const AnalyticsValue& value, AnalyticsNetwork network) {
    analyticsManager->SetUserProperty(title, value, network);
}

void KorvanePlugin::SetCustomerUserID(const std::string& id, AnalyticsNetwork targetNetwork) {
    analyticsManager->SetCustomerUserID(id, targetNetwork);
}

void KorvanePlugin::IncreaseSessionId() {
    analyticsManager->IncreaseSessionId();
}

void KorvanePlugin::SendEvent(const std::string& name, const AnalyticsProperties& properties,
                              const Networks& networks) {
    // One call for each network: two named networks get the event once each, and an empty list
    // becomes Amplitude alone.
    for (const AnalyticsNetwork network : networks.empty() ? Networks{AnalyticsNetwork::Amplitude} : networks)
        analyticsManager->SendEvent(name, properties, network);
}

void KorvanePlugin::SetImpressionEventData(std::shared_ptr<AnalyticsProperties> parameters, AnalyticsNetwork network) {
    // Without a wrapper for this network the parameters are dropped silently.
    if (auto* const told = AnalyticsFactory::GetWrapperForImpressionLevel(network))
        told->SetImpressionEventData(std::move(parameters));
}

void KorvanePlugin::SetImpressionEventDataParam(const std::string& key, const AnalyticsValue& value,
                                                AnalyticsNetwork network) {
    if (auto* const told = AnalyticsFactory::GetWrapperForImpressionLevel(network))
        told->SetImpressionEventDataParam(key, value);
}

// korvaneAds is set in Init; who asks earlier gets an empty text, or 0 for the install time, and
// may get another answer later.
std::string KorvanePlugin::GetUserIds() const {
    return korvaneAds ? korvaneAds->GetUserIds() : "";
}

std::string KorvanePlugin::GetReferrer() const {
    return korvaneAds ? korvaneAds->GetReferrer() : "";
}

int64_t KorvanePlugin::GetReferrerInstallTime() const {
    return korvaneAds ? korvaneAds->GetReferrerInstallTime() : 0;
}

} // namespace Korvane::Services
