// One wrapper for each analytics network, made when first asked for and kept for the whole run.
#pragma once

#include "packages/publisher-services/Analytics/AbstractAnalytics.h"

#include <map>
#include <memory>

namespace Korvane::Services {

class AnalyticsFactory {
public:
    AnalyticsFactory();

    // Networks that the game has no wrapper for share one that only writes log lines.
    static AbstractAnalytics& GetWrapperFor(AnalyticsNetwork network);
    // None for a network that isn't told what advertisements earn.
    static AbstractAnalyticsWithImpressionLevel* GetWrapperForImpressionLevel(AnalyticsNetwork network);
    static AbstractAnalytics& GetDummy() { return GetWrapperFor(AnalyticsNetwork::Dummy); }

private:
    std::map<AnalyticsNetwork, std::shared_ptr<AbstractAnalytics>> cachedAnalytics;
};

} // namespace Korvane::Services
