#include "packages/publisher-services/Ads/NetworkSingleton.h"

#include "engine/runtime/Program.h"
#include "packages/publisher-services/Ads/ApplovinNetwork.h"
#include "packages/publisher-services/Ads/KorvaneNetwork.h"

namespace Korvane::Services {

static std::shared_ptr<NetworkSingleton> MakeWrapper(AdNetwork network) {
    switch (network) {
    case AdNetwork::Applovin:
        return Engine::Make<ApplovinNetwork>();
    case AdNetwork::KorvaneAds:
        return Engine::Make<KorvaneNetwork>();
    default:
        return Engine::Make<NetworkSingleton>();
    }
}

NetworkSingleton& NetworksFactory::GetWrapperFor(AdNetwork network) {
    std::shared_ptr<NetworkSingleton>& wrapper = Engine::Program::Part<NetworksFactory>().wrappers[network];
    if (!wrapper)
        wrapper = MakeWrapper(network);
    return *wrapper;
}

} // namespace Korvane::Services
