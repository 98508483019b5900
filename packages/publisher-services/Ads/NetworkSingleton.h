// What advertising networks offer. Each kind of advertisement is an interface of its own; whatever a network doesn't
// offer does nothing and is never ready.
#pragma once

#include "engine/runtime/Callback.h"
#include "packages/publisher-services/Ads/AdNetwork.h"

#include <map>

namespace Engine {
class Icon;
class Text;
} // namespace Engine

namespace Korvane::Services {

using AdAction = Engine::Callback<void()>;

// Networks know the game by one id for each kind, and may know it by a second one.

// Pictures and films between two screens.
class INetworkInterstitial {
public:
    virtual ~INetworkInterstitial() = default;
    virtual void OnInitInterstitial(bool useAlternativeIds) = 0;
    virtual void OnBeginLoadInterstitial() = 0;
    virtual bool IsInterstitialReady() const = 0;
    virtual void ShowInterstitial(const AdAction& onClose) = 0;
    virtual bool IsInterstitialEnabled() const = 0;
};

// Films that earn the player something. The first two are called when he has earned it and when the film is gone.
class INetworkRewarded {
public:
    virtual ~INetworkRewarded() = default;
    virtual void OnInitRewarded(AdAction onComplete, AdAction onClose, AdAction onLoaded, bool useAlternativeIds) = 0;
    virtual void OnBeginLoadRewarded() = 0;
    virtual bool IsRewardedReady() const = 0;
    virtual void ShowRewarded() = 0;
    virtual bool IsRewardedEnabled() const = 0;
};

// A strip at the edge of the screen.
class INetworkBanner {
public:
    virtual ~INetworkBanner() = default;
    virtual void OnInitBanner(bool useAlternativeIds) = 0;
    virtual void OnHideBanner() = 0;
    virtual void OnLoadBanner(bool positionAtBottom) = 0;
    virtual float GetBannerHeightInPixels() const = 0;
};

// An icon with a line of text, within a screen of the game.
class INetworkNative {
public:
    virtual ~INetworkNative() = default;
    virtual void OnInitNative() = 0;
    virtual void LoadNative() = 0;
    virtual bool IsSupported() const = 0;
    virtual void OnUpdateNative() = 0;
    virtual bool IsNativeLoaded() const = 0;
    virtual void ShowNative(Engine::Icon& icon, Engine::Text& label) = 0;
};

class NetworkSingleton : public Engine::Trackable {
public:
    // Its own, or else the DummyNetwork's.
    INetworkInterstitial& GetInterstitial();
    INetworkRewarded& GetRewarded();
    INetworkNative& GetNative();
    INetworkBanner& GetBanner();
};

// Answers for every network that the game has no wrapper for.
class DummyNetwork final : public NetworkSingleton,
                           public INetworkInterstitial,
                           public INetworkRewarded,
                           public INetworkBanner,
                           public INetworkNative {
public:
    void OnInitInterstitial(bool) override {}
    void OnBeginLoadInterstitial() override {}
    bool IsInterstitialReady() const override { return false; }
    void ShowInterstitial(const AdAction&) override {}
    bool IsInterstitialEnabled() const override { return false; }

    void OnInitRewarded(AdAction, AdAction, AdAction, bool) override {}
    void OnBeginLoadRewarded() override {}
    bool IsRewardedReady() const override { return false; }
    void ShowRewarded() override {}
    bool IsRewardedEnabled() const override { return false; }

    void OnInitBanner(bool) override {}
    void OnHideBanner() override {}
    void OnLoadBanner(bool) override {}
    float GetBannerHeightInPixels() const override { return 0; }

    void OnInitNative() override {}
    void LoadNative() override {}
    bool IsSupported() const override { return false; }
    void OnUpdateNative() override {}
    bool IsNativeLoaded() const override { return false; }
    void ShowNative(Engine::Icon&, Engine::Text&) override {}
};

// One of each for the whole run, made when first asked for.
class NetworksFactory {
public:
    static NetworkSingleton& GetWrapperFor(AdNetwork network);
    static DummyNetwork& GetDummy();

private:
    std::map<AdNetwork, std::shared_ptr<NetworkSingleton>> wrappers;
};

} // namespace Korvane::Services
