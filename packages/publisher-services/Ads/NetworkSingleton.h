// What an advertising network can be asked for. Whatever one doesn't offer does nothing and is never ready.
#pragma once

#include "engine/runtime/Callback.h"
#include "packages/publisher-services/Ads/AdNetwork.h"

#include <map>

namespace Engine {
class Icon;
class Text;
} // namespace Engine

namespace Korvane::Services {

// Answers for every network that the game has no wrapper for.
class NetworkSingleton : public Engine::Trackable {
public:
    using Action = Engine::Callback<void()>;

    // Networks know the game by one id for each kind, and may know it by a second one.
    // Pictures and films between two screens.
    virtual void OnInitInterstitial(bool /*useAlternativeIds*/) {}
    virtual void OnBeginLoadInterstitial() {}
    virtual bool IsInterstitialReady() const { return false; }
    virtual void ShowInterstitial(const Action&) {}
    virtual bool IsInterstitialEnabled() const { return false; }

    // Films that earn the player something. The first two are called when he has earned it and when the film is gone.
    virtual void OnInitRewarded(Action /*onComplete*/, Action /*onClose*/, Action /*onLoaded*/,
                                bool /*useAlternativeIds*/) {}
    virtual void OnBeginLoadRewarded() {}
    virtual bool IsRewardedReady() const { return false; }
    virtual void ShowRewarded() {}
    virtual bool IsRewardedEnabled() const { return false; }

    // A strip at the edge of the screen.
    virtual void OnInitBanner(bool /*useAlternativeIds*/) {}
    virtual void OnLoadBanner(bool /*positionAtBottom*/) {}
    virtual void OnHideBanner() {}
    virtual float GetBannerHeightInPixels() const { return 0; }

    // An icon with a line of text, within a screen of the game.
    virtual void OnInitNative() {}
    virtual void LoadNative() {}
    virtual bool IsSupported() const { return false; }
    virtual void OnUpdateNative() {}
    virtual bool IsNativeLoaded() const { return false; }
    virtual void ShowNative(Engine::Icon& /*icon*/, Engine::Text& /*label*/) {}
};

// One of each for the whole run, made when first asked for.
class NetworksFactory {
public:
    static NetworkSingleton& GetWrapperFor(AdNetwork network);
    static NetworkSingleton& GetDummy() { return GetWrapperFor(AdNetwork::Dummy); }

private:
    std::map<AdNetwork, std::shared_ptr<NetworkSingleton>> wrappers;
};

} // namespace Korvane::Services
