// Events for the service that also brings the remote configuration. It hears of milestones: the second day of play, and
// how many films were watched.
#pragma once

#include "engine/runtime/Event.h"
#include "packages/publisher-services/Analytics/AbstractAnalytics.h"
#include "packages/publisher-services/Analytics/ClientLibrary.h"

namespace Korvane::Services {

class FirebaseAnalytics final : public AbstractAnalyticsWithImpressionLevel {
public:
    AnalyticsNetwork GetType() const override { return AnalyticsNetwork::Firebase; }
    void Init(bool allowPersonalized, bool isNewUser) override;
    // Nothing is sent any more once it isn't.
    void SetCollectDataAvailable(bool isAvailable) override;
    void SetUserProperty(const std::string& title, const AnalyticsValue& value) override;
    void SetCustomerUserID(const std::string& id) override;
    void SendEvent(const std::string& name, const AnalyticsProperties& properties) override;
    void TrackRevenue(const std::string& item, double revenue, const std::string& currency, const std::string& title,
                      const std::string& category, float loadTime) override;

    // The first fetch of the remote configuration in this run.
    struct RemoteConfig {
        bool isFetched = false; // also when it failed
        bool status = false;
        Engine::Event<bool> OnFetched;
    };
    static RemoteConfig& TheRemoteConfig();

    // At most so many letters of it.
    static std::string NormalizeLength(const std::string& value, int maxLength);

private:
    void SendCustomEvents();
    void SendRewardedShown();
    Engine::Task<> CheckAndSendPredictionFlag();

    ClientLibrary client{"Firebase"};
    bool hasApp = false; // else there is nobody to send anything to
};

} // namespace Korvane::Services
