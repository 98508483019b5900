// The publisher's own network. It has no advertisements yet, but asking it for one wakes the publisher's library.
#pragma once

#include "packages/publisher-services/Ads/NetworkSingleton.h"

namespace Korvane::Services {

class KorvaneNetwork final : public NetworkSingleton, public INetworkInterstitial {
public:
    void OnInitInterstitial(bool) override { isEnabled = true; }
    void OnBeginLoadInterstitial() override;
    bool IsInterstitialReady() const override { return false; }
    void ShowInterstitial(const AdAction&) override {}
    bool IsInterstitialEnabled() const override { return isEnabled; }

private:
    bool isEnabled = false;
};

} // namespace Korvane::Services
