#include "packages/publisher-services/Ads/AdsManager.h"

#include "engine/runtime/FrameLoop.h"
#include "engine/runtime/Log.h"
#include "packages/publisher-services/Platform/SettingsSDK.h"

namespace Korvane::Services {

using namespace Engine;

AdsManager::AdsManager(float interstitialMinimalDelay, int nativeMinimalShowRate, bool loadInterstitial,
                       bool loadRewarded, bool useAlternativeIds)
    : interstitialMinimalDelay(interstitialMinimalDelay), nativeMinimalShowRate(nativeMinimalShowRate),
      interstitial(std::in_place, SettingsSDK::Current().adNetworks, useAlternativeIds),
      rewarded(SettingsSDK::Current().adNetworks, useAlternativeIds),
      banner(SettingsSDK::Current().adNetworks, useAlternativeIds) {
    rewarded.OnLoaded.AddListener(this, [this] { OnRewardedAdsLoaded(); });
    if (loadInterstitial)
        LoadInterstitial();
    else
        Log::Info("!!! Skip loading interstitials");
    if (loadRewarded)
        LoadRewarded();
    else
        Log::Info("!!! Skip loading rewarded");
}

bool AdsManager::CheckInterstitialDelay() const {
    return lastTimeInterstitialShown <= 0 ||
           FrameLoop::Current().Now(Clock::Scaled) - lastTimeInterstitialShown > interstitialMinimalDelay;
}

void AdsManager::SetInterstitialShownTime() {
    lastTimeInterstitialShown = FrameLoop::Current().Now(Clock::Scaled);
}

void AdsManager::LoadInterstitial() {
    if (interstitial)
        interstitial->Load();
}

void AdsManager::ShowInterstitial(const IKorvane::Action& onClose) {
    if (!IsInterstitialLoaded())
        return;
    interstitial->Show({this, [onClose] {
                            if (onClose)
                                onClose();
                        }});
    SetInterstitialShownTime();
}

void AdsManager::ShowRewarded(const IKorvane::Action& onComplete, const IKorvane::Action& onClose) {
    if (IsRewardedVideoLoaded())
        SetInterstitialShownTime();
    rewarded.Show(onComplete, onClose);
}

} // namespace Korvane::Services
