// Advertisements from the mediation service. It starts with the first wish, keeps one of each kind ready, and tells the
// publisher's services what they earn.
#pragma once

#include "packages/publisher-services/Ads/MediationClient.h"
#include "packages/publisher-services/Ads/NetworkSingleton.h"

#include <array>

namespace Korvane::Services {

class ApplovinNetwork final : public NetworkSingleton,
                              public INetworkInterstitial,
                              public INetworkRewarded,
                              public INetworkBanner {
public:
    ApplovinNetwork();

    void OnInitInterstitial(bool useAlternativeIds) override { Init(Kind::Interstitial, useAlternativeIds); }
    void OnBeginLoadInterstitial() override { Request(Kind::Interstitial); }
    bool IsInterstitialReady() const override { return IsReady(Kind::Interstitial); }
    void ShowInterstitial(const AdAction& onClose) override;
    bool IsInterstitialEnabled() const override { return !Of(Kind::Interstitial).id.empty(); }

    void OnInitRewarded(AdAction newOnComplete, AdAction onClose, AdAction newOnLoaded,
                        bool useAlternativeIds) override;
    void OnBeginLoadRewarded() override { Request(Kind::Rewarded); }
    bool IsRewardedReady() const override { return IsReady(Kind::Rewarded); }
    void ShowRewarded() override;
    bool IsRewardedEnabled() const override { return !Of(Kind::Rewarded).id.empty(); }

    void OnInitBanner(bool useAlternativeIds) override { Init(Kind::Banner, useAlternativeIds); }
    void OnLoadBanner(bool positionAtBottom) override;
    void OnHideBanner() override;
    float GetBannerHeightInPixels() const override;

    // Who filled the latest one of each.
    const std::string& LastInterstitialAdapterName() const { return Of(Kind::Interstitial).adapter; }
    const std::string& LastRewardedAdapterName() const { return Of(Kind::Rewarded).adapter; }

private:
    using Kind = MediationClient::Kind;
    enum class SdkState { None, Starting, Ready };
    struct Unit {
        std::string id; // empty for a kind that this game doesn't have
        std::string adapter = "applovin";
        bool isRequested = false, isLoading = false;
        double beganLoadingAt = 0;
        float loadTime = 0; // of the latest one, in seconds
        AdAction onClose;
    };

    Unit& Of(Kind kind) { return units[size_t(kind)]; }
    const Unit& Of(Kind kind) const { return units[size_t(kind)]; }
    bool IsReady(Kind kind) const { return state == SdkState::Ready && client.IsReady(kind); }
    void Init(Kind kind, bool useAlternativeId);
    void InitApplovin();
    void Request(Kind kind);
    void TryLoad(Kind kind);
    void CreateBanner();
    void OnLoaded(Kind kind);
    void OnLoadFailed(Kind kind, const std::string& problem);
    void OnGone(Kind kind);
    void OnRevenuePaid(Kind kind, double revenue);

    MediationClient& client;
    SdkState state = SdkState::None;
    std::array<Unit, 3> units;
    bool isBannerAtBottom = true;
    AdAction onComplete, onRewardedLoaded;
};

} // namespace Korvane::Services
