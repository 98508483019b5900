// The publisher's own network. It has no advertisements yet, but asking it for one wakes the publisher's library.
#pragma once

#include "packages/publisher-services/Ads/NetworkSingleton.h"

namespace Korvane::Services {

class KorvaneNetwork final : public NetworkSingleton {
public:
    void OnBeginLoadInterstitial() override;
};

} // namespace Korvane::Services
