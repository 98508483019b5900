#include "packages/publisher-services/Ads/AdWrappers.h"

#include "engine/runtime/Enum.h"
#include "engine/runtime/FrameLoop.h"
#include "engine/runtime/Log.h"
#include "packages/publisher-services/KorvaneLocator.h"

#include <algorithm>

namespace Korvane::Services {

using namespace Engine;

// Our films take 13 seconds.
constexpr double LongestVideo = 60;

static void Call(const IKorvane::Action& action) {
    if (action)
        action();
}

KorvaneInterstitialWrapper::KorvaneInterstitialWrapper(const AdNetworks& networksQueue, bool useAlternativeIds) {
    for (const AdNetwork network : networksQueue) {
        networks.emplace_back(network, &NetworksFactory::GetWrapperFor(network).GetInterstitial());
        networks.back().second->OnInitInterstitial(useAlternativeIds);
    }
}

void KorvaneInterstitialWrapper::Load() {
    for (const auto& [name, network] : networks)
        network->OnBeginLoadInterstitial();
}

bool KorvaneInterstitialWrapper::IsLoaded() const {
    return std::ranges::any_of(networks, [](const auto& each) { return each.second->IsInterstitialReady(); });
}

void KorvaneInterstitialWrapper::Show(const AdAction& onClose) {
    for (const auto& [name, network] : networks)
        if (network->IsInterstitialReady()) {
            Log::Info("Show " + std::string(EnumName(name)) + " interstitial");
            return network->ShowInterstitial(onClose);
        }
}

KorvaneRewardedWrapper::KorvaneRewardedWrapper(const AdNetworks& networksQueue, bool useAlternativeIds) {
    const AdAction hasEarned(this, [this] { Call(onComplete); });
    const AdAction isGone(this, [this] {
        isShowing = false;
        Call(std::exchange(onClose, nullptr));
    });
    const AdAction isLoaded(this, [this] { OnLoaded(); });
    for (const AdNetwork network : networksQueue) {
        networks.push_back(&NetworksFactory::GetWrapperFor(network).GetRewarded());
        networks.back()->OnInitRewarded(hasEarned, isGone, isLoaded, useAlternativeIds);
    }
}

INetworkRewarded* KorvaneRewardedWrapper::FirstReady() const {
    const auto ready = std::ranges::find_if(networks, &INetworkRewarded::IsRewardedReady);
    return ready == networks.end() ? nullptr : *ready;
}

void KorvaneRewardedWrapper::Load() {
    for (INetworkRewarded* const network : networks)
        network->OnBeginLoadRewarded();
}

void KorvaneRewardedWrapper::Show(const IKorvane::Action& newOnComplete, const IKorvane::Action& newOnClose) {
    if (!IsLoaded()) {
        Log::Warning(isShowing ? "Already showing!" : "There is no rewarded video to show.");
        return KorvaneLocator::GetPlugin().ExecuteWithDelay(0, newOnClose);
    }
    onComplete = newOnComplete;
    onClose = newOnClose;
    isShowing = true;
    lastTimeVideoStarted = FrameLoop::Current().Now(Clock::Unscaled);
    FirstReady()->ShowRewarded();
}

void KorvaneRewardedWrapper::OnUpdate() {
    if (!isShowing)
        return;
    const FrameLoop& loop = FrameLoop::Current();
    // The film stands still while the window is minimised: one frame brings it no further than a second.
    lastTimeVideoStarted += std::max(0.0, loop.Delta(Clock::Unscaled) - 1);
    if (loop.Now(Clock::Unscaled) - lastTimeVideoStarted <= LongestVideo)
        return;
    Log::Warning("The end of a rewarded video was never reported.");
    isShowing = false;
    Load();
    Call(std::exchange(onClose, nullptr));
}

KorvaneBannerWrapper::KorvaneBannerWrapper(const AdNetworks& networksQueue, bool useAlternativeIds) {
    for (const AdNetwork network : networksQueue) {
        networks.push_back(&NetworksFactory::GetWrapperFor(network).GetBanner());
        networks.back()->OnInitBanner(useAlternativeIds);
    }
}

void KorvaneBannerWrapper::Show(bool positionAtBottom) {
    isEnabled = true;
    for (INetworkBanner* const network : networks)
        network->OnLoadBanner(positionAtBottom);
}

void KorvaneBannerWrapper::Hide() {
    isEnabled = false;
    for (INetworkBanner* const network : networks)
        network->OnHideBanner();
}

float KorvaneBannerWrapper::GetBannerHeightInPixels() const {
    return networks.empty() ? 0 : networks.front()->GetBannerHeightInPixels();
}

} // namespace Korvane::Services
