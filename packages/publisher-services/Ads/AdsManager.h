// Shows advertisements from the first network that has one ready, and keeps the time between them.
#pragma once

#include "packages/publisher-services/Ads/NetworkSingleton.h"
#include "packages/publisher-services/IKorvane.h"

namespace Korvane::Services {

class AdsManager : public Engine::Trackable {
public:
    // So many seconds of play lie between a full-screen advertisement and the next interstitial.
    AdsManager(float interstitialMinimalDelay, int nativeMinimalShowRate, bool loadInterstitial, bool loadRewarded,
               bool useAlternativeIds = false);

    Engine::Event<> OnRewardedAdsLoaded;

    void LoadInterstitial();
    bool IsInterstitialLoaded() const;
    // Does nothing while none may be shown.
    void ShowInterstitial(const IKorvane::Action& onClose);
    // There are no interstitials any more.
    void DisableInterstitialAds() { isInterstitialDisabled = true; }

    void LoadRewarded();
    bool IsRewardedVideoLoaded() const { return FirstReady() && !isRewardedShowing; }
    bool IsRewardedVideoShowing() const { return isRewardedShowing; }
    // The second one always follows, also when the video can't be shown.
    void ShowRewarded(const IKorvane::Action& newOnComplete, const IKorvane::Action& newOnClose);

    void ShowBanner(bool positionAtBottom);
    void HideBanner();
    float GetBannerHeightInPixels() const;

private:
    NetworkSingleton* FirstReady() const;
    bool CheckInterstitialDelay() const;
    void SetInterstitialShownTime();
    Engine::Task<> CallLater(IKorvane::Action action);

    std::vector<NetworkSingleton*> networks;
    float interstitialMinimalDelay;
    int nativeMinimalShowRate; // for advertisements within a screen; nobody has any yet
    double lastTimeShown = 0;  // of the game's time; 0 for never
    bool isInterstitialDisabled = false, isRewardedShowing = false;
    IKorvane::Action onComplete, onClose;
};

} // namespace Korvane::Services
