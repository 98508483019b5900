// Events for the social network. Whether it hears what advertisements earn, a sheet on the publisher's server says.
#pragma once

#include "packages/publisher-services/Analytics/AbstractAnalytics.h"
#include "packages/publisher-services/Analytics/ClientLibrary.h"

#include <optional>

namespace Korvane::Services {

class FacebookAnalytics final : public AbstractAnalyticsWithImpressionLevel {
public:
    FacebookAnalytics();

    AnalyticsNetwork GetType() const override { return AnalyticsNetwork::Facebook; }
    void Init(bool newAllowPers, bool isNewUser) override;
    void SendEvent(const std::string& name, const AnalyticsProperties& properties) override;
    void TrackRevenue(const std::string& item, double revenue, const std::string& currency, const std::string& title,
                      const std::string& category, float loadTime) override;

    // The publisher has no events of his own for this network.
    void SendCustomEvents() {}
    void SendRewardedShown() {}

    // Its client library is up.
    bool IsClientInitialized() const { return isClientInitialized; }
    // The game's row of the sheet, if there is one.
    void OnConfigLoaded(const std::optional<std::vector<std::string>>& cells);

private:
    Engine::Task<> Start();
    void OnApplicationPause(bool isPaused);

    ClientLibrary client{"Facebook"};
    bool allowPers = true, isClientInitialized = false;
};

} // namespace Korvane::Services
