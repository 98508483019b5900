#include "packages/publisher-services/Ads/AdsManager.h"

#include "engine/runtime/Enum.h"
#include "engine/runtime/FrameLoop.h"
#include "engine/runtime/Log.h"
#include "packages/publisher-services/Platform/SettingsSDK.h"

#include <algorithm>

namespace Korvane::Services {

using namespace Engine;

static void Call(const IKorvane::Action& action) {
    if (action)
        action();
}

AdsManager::AdsManager(float interstitialMinimalDelay, int nativeMinimalShowRate, bool loadInterstitial,
                       bool loadRewarded, bool useAlternativeIds)
    : interstitialMinimalDelay(interstitialMinimalDelay), nativeMinimalShowRate(nativeMinimalShowRate) {
    for (const AdNetwork network : SettingsSDK::Current().adNetworks)
        networks.push_back(&NetworksFactory::GetWrapperFor(network));
    const NetworkSingleton::Action hasEarned(this, [this] { Call(onComplete); });
    const NetworkSingleton::Action isGone(this, [this] {
        isRewardedShowing = false;
        Call(std::exchange(onClose, nullptr));
    });
    const NetworkSingleton::Action isLoaded(this, [this] { OnRewardedAdsLoaded(); });
    for (NetworkSingleton* const network : networks) {
        network->OnInitInterstitial(useAlternativeIds);
        network->OnInitRewarded(hasEarned, isGone, isLoaded, useAlternativeIds);
        network->OnInitBanner(useAlternativeIds);
    }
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
    return lastTimeShown <= 0 || FrameLoop::Current().Now(Clock::Scaled) - lastTimeShown > interstitialMinimalDelay;
}

void AdsManager::SetInterstitialShownTime() {
    lastTimeShown = FrameLoop::Current().Now(Clock::Scaled);
}

void AdsManager::LoadInterstitial() {
    if (!isInterstitialDisabled)
        for (NetworkSingleton* const network : networks)
            network->OnBeginLoadInterstitial();
}

bool AdsManager::IsInterstitialLoaded() const {
    return !isInterstitialDisabled && CheckInterstitialDelay() &&
           std::ranges::any_of(networks, &NetworkSingleton::IsInterstitialReady);
}

void AdsManager::ShowInterstitial(const IKorvane::Action& onInterstitialClose) {
    if (!IsInterstitialLoaded())
        return;
    const size_t ready = std::ranges::find_if(networks, &NetworkSingleton::IsInterstitialReady) - networks.begin();
    Log::Info("Show " + std::string(EnumName(SettingsSDK::Current().adNetworks[ready])) + " interstitial");
    NetworkSingleton& network = *networks[ready];
    network.ShowInterstitial({this, [onInterstitialClose] { Call(onInterstitialClose); }});
    SetInterstitialShownTime();
}

NetworkSingleton* AdsManager::FirstReady() const {
    const auto ready = std::ranges::find_if(networks, &NetworkSingleton::IsRewardedReady);
    return ready == networks.end() ? nullptr : *ready;
}

void AdsManager::LoadRewarded() {
    for (NetworkSingleton* const network : networks)
        network->OnBeginLoadRewarded();
}

void AdsManager::ShowRewarded(const IKorvane::Action& newOnComplete, const IKorvane::Action& newOnClose) {
    if (!IsRewardedVideoLoaded()) {
        Log::Warning(isRewardedShowing ? "Already showing!" : "There is no rewarded video to show.");
        return CallLater(newOnClose).Forget();
    }
    onComplete = newOnComplete;
    onClose = newOnClose;
    isRewardedShowing = true;
    SetInterstitialShownTime();
    FirstReady()->ShowRewarded();
}

Task<> AdsManager::CallLater(IKorvane::Action action) {
    co_await NextFrame();
    Call(action);
}

void AdsManager::ShowBanner(bool positionAtBottom) {
    for (NetworkSingleton* const network : networks)
        network->OnLoadBanner(positionAtBottom);
}

void AdsManager::HideBanner() {
    for (NetworkSingleton* const network : networks)
        network->OnHideBanner();
}

float AdsManager::GetBannerHeightInPixels() const {
    return networks.empty() ? 0 : networks.front()->GetBannerHeightInPixels();
}

} // namespace Korvane::Services
