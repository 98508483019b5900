// Starts the publisher's own library and hands it the events that are meant for it.
#pragma once

#include "packages/publisher-services/Analytics/AbstractAnalytics.h"

namespace Korvane::Services {

class KorvaneAds;

class KorvaneAnalytics final : public AbstractAnalytics {
public:
    AnalyticsNetwork GetType() const override { return AnalyticsNetwork::Korvane; }
    void Init(bool allowPersonalized, bool isNewUser) override;
    void SendEvent(const std::string& name, const AnalyticsProperties& properties) override;
    // With one to four values.
    void SendEvent(const std::vector<std::string>& texts);

private:
    static KorvaneAds* Bridge();
};

} // namespace Korvane::Services
