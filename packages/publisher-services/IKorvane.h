// The one door to the publisher's services: advertising, analytics, consent and what the installation is known by.
// Whatever isn't there does nothing and answers false, 0 or an empty text, so that nobody has to ask first.
#pragma once

#include "engine/runtime/Event.h"
#include "packages/publisher-services/AnalyticsNetwork.h"

namespace Engine {
class SceneObject;
}

namespace Korvane::Services {

// A paid advertisement, as the ad network reports it.
struct Impression {
    std::string adUnitFormat, networkName;
    double revenue = 0;
    std::string currency, title, fullJson;
    float loadTime = 0; // seconds
};

class IKorvane {
public:
    using Action = std::function<void()>;
    using Networks = std::vector<AnalyticsNetwork>;
    using Arguments = std::vector<std::pair<std::string, AnalyticsValue>>;

    virtual ~IKorvane();

    // Raised once, when the services are ready. Who comes later finds IsSdkInited true.
    Engine::Event<> OnSdkInited;
    virtual bool IsSdkInited() const = 0;
    Engine::Event<Impression> OnImpressionTrackedEvent;
    Engine::Event<> OnRewardedAdsLoaded;

    // None when the services have no object in the scene.
    virtual Engine::SceneObject* GetSceneObject() { return nullptr; }
    // Runs the action in a later frame, after so many seconds of real time. Can be called on any thread.
    virtual void ExecuteWithDelay(double delay, Action callback) = 0;

    virtual bool IsAdsInited() const = 0;
    virtual void LoadInterstitial() {}
    virtual void LoadRewarded() {}
    virtual bool IsInterstitialLoaded() const { return false; }
    virtual bool IsRewardedVideoLoaded() const { return false; }
    virtual bool IsRewardedVideoShowing() const { return false; }
    virtual void ShowInterstitial(Action) {}
    // The first is called when the reward is earned, the second when the video closes.
    virtual void ShowRewardedVideoAd(Action, Action) {}
    virtual void ShowBanner(bool) {} // at the bottom, or else at the top
    virtual void HideBanner() {}
    virtual float GetBannerHeightInPixels() const { return 0; }
    // No interstitials and no banner any more.
    virtual void DisableAds() {}
    virtual void CallOnImpressionDataUpdate(const Impression&) {}

    // Asks the consent question again.
    virtual void ResetConsent() {}
    virtual void RequestForgetUser() {}

    virtual void SetUserProperties(const AnalyticsProperties&, AnalyticsNetwork) {}
    virtual void SetUserProperty(const std::string&, const AnalyticsValue&, AnalyticsNetwork) {}
    virtual void SetCustomerUserID(const std::string&, AnalyticsNetwork) {}
    virtual void IncreaseSessionId() {}
    // To Amplitude when no network is named.
    virtual void SendEvent(const std::string&, const Networks&) {}
    virtual void SendEvent(const std::string&, const AnalyticsProperties&, const Networks&) {}
    // Nothing is sent when there are no arguments. Throws when two of them have the same name.
    void SendEvent(const std::string& name, const Networks& targetNetworks, const Arguments& args);
    // The same for what mustn't wait.
    void SendEventForced(const std::string& name, const Networks& targetNetworks) {
        SendEventForced(name, AnalyticsProperties(), targetNetworks);
    }
    virtual void SendEventForced(const std::string&, const AnalyticsProperties&, const Networks&) {}
    void SendEventForced(const std::string& name, const Networks& targetNetworks, const Arguments& args);
    // The network adds these to what it reports of paid advertisements from now on.
    virtual void SetImpressionEventData(std::shared_ptr<AnalyticsProperties>, AnalyticsNetwork) {}
    // The same for one of them; the others stay.
    virtual void SetImpressionEventDataParam(const std::string&, const AnalyticsValue&, AnalyticsNetwork) {}

    virtual std::string GetUserIds() const { return ""; }
    virtual std::string GetReferrer() const { return ""; }
    virtual int64_t GetReferrerInstallTime() const { return 0; }
};

} // namespace Korvane::Services
