// The publisher's services as an object of the first scene. It outlives the scenes, starts the services one after the
// other and runs what other threads hand over.
#pragma once

#include "packages/helpers/Singletons/SingletonBehaviour.h"
#include "packages/publisher-services/Ads/AdsManager.h"

#include <mutex>

namespace Korvane::Services {

class AnalyticsManager;
class KorvaneAds;

class KorvanePlugin final : public Helpers::SingletonBehaviour<KorvanePlugin>, public IKorvane {
public:
    // The question about the player's data is out of the way, and nobody was kept waiting for it.
    Engine::Event<> OnGdprDialogClosed;
    Engine::Event<> OnUpdateEvent; // every frame

    bool IsSdkInited() const override { return isSdkInited; }
    Engine::SceneObject* GetSceneObject() override { return &Object(); }
    void ExecuteWithDelay(double delay, Action callback) override;
    // The same without a detour, for those who are on the main thread anyway.
    void ExecuteWithDelayOnMainThread(double delay, Action callback) {
        InternalExecute({delay, std::move(callback)}).Forget();
    }
    // Calls back once the services are ready, or have been waited for long enough.
    void OnInitedCallback(Action onInited) { FacebookCheckRoutine(std::move(onInited)).Forget(); }
    // Goes on from the active scene to the one that follows it in the list, if there is one.
    void LoadSceneOnInited();

    bool IsAdsInited() const override { return bool(adsManager); }
    void LoadInterstitial() override;
    void LoadRewarded() override;
    bool IsInterstitialLoaded() const override { return adsManager && adsManager->IsInterstitialLoaded(); }
    bool IsRewardedVideoLoaded() const override { return adsManager && adsManager->IsRewardedVideoLoaded(); }
    bool IsRewardedVideoShowing() const override { return adsManager && adsManager->IsRewardedVideoShowing(); }
    void ShowInterstitial(Action onClose) override;
    void ShowRewardedVideoAd(Action onWatchCompleted, Action onClose) override;
    void ShowBanner(bool positionAtBottom) override;
    void HideBanner() override;
    float GetBannerHeightInPixels() const override { return adsManager ? adsManager->GetBannerHeightInPixels() : 0; }
    void DisableAds() override;
    void CallOnImpressionDataUpdate(const Impression& impression) override;

    void ResetConsent() override;
    void RequestForgetUser() override;

    void SetUserProperties(const AnalyticsProperties& properties, AnalyticsNetwork targetNetwork) override;
    void SetUserProperty(const std::string& title, const AnalyticsValue& value, AnalyticsNetwork network) override;
    void SetCustomerUserID(const std::string& id, AnalyticsNetwork targetNetwork) override;
    void IncreaseSessionId() override;
    using IKorvane::SendEvent, IKorvane::SendEventForced;
    void SendEvent(const std::string& name, const Networks& networks) override {
        SendEvent(name, AnalyticsProperties(), networks);
    }
    void SendEvent(const std::string& name, const AnalyticsProperties& properties, const Networks& networks) override;
    void SendEventForced(const std::string& name, const AnalyticsProperties& properties,
                         const Networks& networks) override {
        SendEvent(name, properties, networks);
    }
    void SetImpressionEventData(std::shared_ptr<AnalyticsProperties> parameters, AnalyticsNetwork network) override;
    void SetImpressionEventDataParam(const std::string& key, const AnalyticsValue& value,
                                     AnalyticsNetwork network) override;

    std::string GetUserIds() const override;
    std::string GetReferrer() const override;
    int64_t GetReferrerInstallTime() const override;

    static void Describe(Engine::Description<KorvanePlugin>& d);

protected:
    void OnCreate() override;
    void OnLateFrame() override;

private:
    struct Execution {
        double delay;
        Action action;
    };
    Engine::Task<> InternalExecute(Execution execution);

    void PreInit();
    void OnPolicyCheckerClosed() { OnGdprDialogClosed(); }
    void Init();
    void InitAds();
    void InitAnalytics();
    static Engine::Task<> GoOnTo(std::string scene);
    Engine::Task<> FacebookCheckRoutine(Action onComplete = nullptr);

    float adInitDelayTime = 5; // seconds
    bool loadInterstitialAtInit = true, loadRewardedAtInit = true;
    float interstitialMinimalDelay = 30; // seconds of play
    int nativeMinimalShowRate = 20;
    std::vector<std::string> scenes; // in the order in which they follow one another

    std::mutex lock; // of the list below
    std::vector<Execution> pendingExecutions;
    bool isSdkInited = false;
    AnalyticsManager* analyticsManager = nullptr; // these two on the same object
    KorvaneAds* korvaneAds = nullptr;
    std::shared_ptr<AdsManager> adsManager; // none before advertising has started
};

// Makes this library's classes known to files.
void RegisterPublisherServices();

} // namespace Korvane::Services
