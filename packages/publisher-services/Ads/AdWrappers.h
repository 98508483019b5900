// The kinds of advertisements, each from the first network of its queue that has one ready.
#pragma once

#include "packages/publisher-services/Ads/NetworkSingleton.h"
#include "packages/publisher-services/IKorvane.h"

namespace Korvane::Services {

// The networks in the order in which they are asked.
using AdNetworks = std::vector<AdNetwork>;

class KorvaneInterstitialWrapper {
public:
    KorvaneInterstitialWrapper(const AdNetworks& networksQueue, bool useAlternativeIds);

    void Load();
    bool IsLoaded() const;
    void Show(const AdAction& onClose);

private:
    std::vector<std::pair<AdNetwork, INetworkInterstitial*>> networks;
};

class KorvaneRewardedWrapper : public Engine::Trackable {
public:
    KorvaneRewardedWrapper(const AdNetworks& networksQueue, bool useAlternativeIds);

    Engine::Event<> OnLoaded;
    void Load();
    // While one is shown there is no other.
    bool IsLoaded() const { return FirstReady() && !isShowing; }
    bool IsShowing() const { return isShowing; }
    // The second one always follows, also when the video can't be shown.
    void Show(const IKorvane::Action& newOnComplete, const IKorvane::Action& newOnClose);
    // Every frame. Nobody waits for ever for a video whose end is never reported.
    void OnUpdate();

private:
    INetworkRewarded* FirstReady() const;

    std::vector<INetworkRewarded*> networks;
    bool isShowing = false;
    double lastTimeVideoStarted = 0; // of real time
    IKorvane::Action onComplete, onClose;
};

class KorvaneBannerWrapper {
public:
    KorvaneBannerWrapper(const AdNetworks& networksQueue, bool useAlternativeIds);

    bool IsEnabled() const { return isEnabled; }
    void Show(bool positionAtBottom);
    void Hide();
    float GetBannerHeightInPixels() const;

private:
    std::vector<INetworkBanner*> networks;
    bool isEnabled = false;
};

} // namespace Korvane::Services
