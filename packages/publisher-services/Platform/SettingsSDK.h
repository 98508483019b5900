// Which services this game uses, and where they are.
#pragma once

#include "engine/runtime/Asset.h"
#include "engine/runtime/OrderedMap.h"
#include "packages/publisher-services/Ads/AdNetwork.h"
#include "packages/publisher-services/AnalyticsNetwork.h"

namespace Korvane::Services {

class SettingsSDK final : public Engine::Asset {
public:
    // Resources/SettingsSDK.json
    static const SettingsSDK& Current();

    // In the order in which they start.
    std::vector<AnalyticsNetwork> analyticNetworks{AnalyticsNetwork::Korvane, AnalyticsNetwork::Amplitude,
                                                   AnalyticsNetwork::KorvaneMetrics, AnalyticsNetwork::Facebook,
                                                   AnalyticsNetwork::Firebase};
    // In the order in which they are asked for each kind of advertisement.
    std::vector<AdNetwork> adNetworks{AdNetwork::Applovin};

    // The run's settings name addresses like "metricsServer"; the file serves where they keep silent. Empty for a
    // service that nobody named: nobody may ask it then.
    static std::string Address(const std::string& name);
    static std::string GetTermsUrl() { return Document("termsPage"); }
    static std::string GetPolicyUrl() { return Document("policyPage"); }

    static void Describe(Engine::Description<SettingsSDK>& d);

private:
    // One of the publisher's labels has one document for both.
    struct Label {
        std::string prefix; // of its applications' ids
        std::string document;
        static void Describe(Engine::Description<Label>& d);
    };
    static std::string Document(const std::string& name);

    Engine::OrderedMap<std::string, std::string> addresses;
    std::vector<Label> labels;
};

} // namespace Korvane::Services
