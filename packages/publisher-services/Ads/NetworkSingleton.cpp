#include "packages/publisher-services/Ads/NetworkSingleton.h"

#include "engine/runtime/Program.h"
#include "packages/publisher-services/Ads/ApplovinNetwork.h"
#include "packages/publisher-services/Ads/KorvaneNetwork.h"

namespace Korvane::Services {

template <class T>
static T& Offer(NetworkSingleton& network) {
    T* const own = dynamic_cast<T*>(&network);
    return own ? *own : NetworksFactory::GetDummy();
}

INetworkInterstitial& NetworkSingleton::GetInterstitial() {
    return Offer<INetworkInterstitial>(*this);
}

INetworkRewarded& NetworkSingleton::GetRewarded() {
    return Offer<INetworkRewarded>(*this);
}

INetworkNative& NetworkSingleton::GetNative() {
    return Offer<INetworkNative>(*this);
}

INetworkBanner& NetworkSingleton::GetBanner() {
    return Offer<INetworkBanner>(*this);
}

static std::shared_ptr<NetworkSingleton> MakeWrapper(AdNetwork network) {
    switch (network) {
    case AdNetwork::Applovin:
        return Engine::Make<ApplovinNetwork>();
    case AdNetwork::KorvaneAds:
        return Engine::Make<KorvaneNetwork>();
    default:
        return Engine::Make<DummyNetwork>();
    }
}

NetworkSingleton& NetworksFactory::GetWrapperFor(AdNetwork network) {
    std::shared_ptr<NetworkSingleton>& wrapper = Engine::Program::Part<NetworksFactory>().wrappers[network];
    if (!wrapper)
        wrapper = MakeWrapper(network);
    return *wrapper;
}

DummyNetwork& NetworksFactory::GetDummy() {
    return static_cast<DummyNetwork&>(GetWrapperFor(AdNetwork::Dummy));
}

} // namespace Korvane::Services
