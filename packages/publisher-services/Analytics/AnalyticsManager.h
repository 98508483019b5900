// Hands events, the player's properties and what advertisements earn to the networks that they are meant for. Those are
// started once, as far as the player allows it; before that nothing reaches them.
#pragma once

#include "engine/scene/Component.h"
#include "packages/publisher-services/Analytics/AbstractAnalytics.h"

namespace Korvane::Services {

struct Impression;

class AnalyticsManager final : public Engine::Component {
public:
    // Without consent only the publisher's own networks start.
    void SetValues(bool allowPersonalized);
    void SetOptOut(bool allowCollectData);

    void SendEvent(const std::string& name, const AnalyticsProperties& properties, AnalyticsNetwork targetNetwork);
    void SetUserProperties(const AnalyticsProperties& properties, AnalyticsNetwork targetNetwork);
    void SetUserProperty(const std::string& title, const AnalyticsValue& value, AnalyticsNetwork targetNetwork);
    void SetCustomerUserID(const std::string& id, AnalyticsNetwork targetNetwork);
    void IncreaseSessionId();
    void ImpressionLevelTrackRevenue(const Impression& impression);

    // The system's level as phones count it; what others have counts as new enough for everything.
    static int GetAndroidSdkVersion() { return 21; }

    static void Describe(Engine::Description<AnalyticsManager>& d);

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;

private:
    AbstractAnalytics* Started(AnalyticsNetwork network) const;
    Engine::Task<> CountSeconds();
    bool IsTouched();

    std::vector<AbstractAnalytics*> analyticsNetworksWrappers; // in the order in which they were started
    double stopTimeCountAfterTime = 0; // from that second of the run on the player counts as away
    int touches = 0;                   // on the screen now
};

} // namespace Korvane::Services
