// Events for product analytics. It starts only in countries that the publisher's ids allow, and tells how many days ago
// the player began.
#pragma once

#include "packages/publisher-services/Analytics/AbstractAnalytics.h"
#include "packages/publisher-services/Analytics/ClientLibrary.h"

#include <optional>

namespace Korvane::Services {

class AmplitudeAnalytics final : public AbstractAnalyticsWithImpressionLevel {
public:
    AnalyticsNetwork GetType() const override { return AnalyticsNetwork::Amplitude; }
    void Init(bool allowPersonalized, bool isNewUser) override;
    void SetCollectDataAvailable(bool isAvailable) override;
    // A list among them stays one; by itself it is told as a text.
    void SetUserProperties(const AnalyticsProperties& properties) override;
    void SetUserProperty(const std::string& title, const AnalyticsValue& value) override;
    void IncreaseSessionId() override;
    void SendEvent(const std::string& name, const AnalyticsProperties& properties) override;
    void TrackRevenue(const std::string& item, double revenue, const std::string& currency, const std::string& title,
                      const std::string& category, float loadTime) override;

    int DaysOfPlaying();

private:
    enum Decision { Open, Allowed, Refused };

    // Decides once for ever; open while the country isn't known.
    Decision DecideByCountry() const;

    ClientLibrary client{"Amplitude"};
    int initCounter = 0;
    std::optional<int> daysOfPlaying; // the same for the whole run
};

} // namespace Korvane::Services
