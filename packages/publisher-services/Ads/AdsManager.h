// Shows advertisements of each kind, and keeps the time between those that fill the screen.
#pragma once

#include "packages/publisher-services/Ads/AdWrappers.h"

#include <optional>

namespace Korvane::Services {

class AdsManager : public Engine::Trackable {
public:
    // So many seconds of play lie between a full-screen advertisement and the next interstitial.
    AdsManager(float interstitialMinimalDelay, int nativeMinimalShowRate, bool loadInterstitial, bool loadRewarded,
               bool useAlternativeIds = false);

    Engine::Event<> OnRewardedAdsLoaded;

    void LoadInterstitial();
    bool IsInterstitialLoaded() const { return interstitial && CheckInterstitialDelay() && interstitial->IsLoaded(); }
    // Does nothing while none may be shown.
    void ShowInterstitial(const IKorvane::Action& onClose);
    // There are no interstitials any more.
    void DisableInterstitialAds() { interstitial.reset(); }

    void LoadRewarded() { rewarded.Load(); }
    bool IsRewardedVideoLoaded() const { return rewarded.IsLoaded(); }
    bool IsRewardedVideoShowing() const { return rewarded.IsShowing(); }
    // The second one always follows, also when the video can't be shown.
    void ShowRewarded(const IKorvane::Action& onComplete, const IKorvane::Action& onClose);

    void ShowBanner(bool positionAtBottom) { banner.Show(positionAtBottom); }
    void HideBanner() { banner.Hide(); }
    float GetBannerHeightInPixels() const { return banner.GetBannerHeightInPixels(); }

    // Every frame.
    void OnUpdate() { rewarded.OnUpdate(); }

private:
    bool CheckInterstitialDelay() const;
    void SetInterstitialShownTime();

    float interstitialMinimalDelay;
    int nativeMinimalShowRate;            // for advertisements within a screen; nobody has any yet
    double lastTimeInterstitialShown = 0; // of the game's time, films too; 0 for never
    std::optional<KorvaneInterstitialWrapper> interstitial;
    KorvaneRewardedWrapper rewarded;
    KorvaneBannerWrapper banner;
};

} // namespace Korvane::Services
