// What the publisher services ask of each analytics network's wrapper.
#pragma once

#include "engine/runtime/Task.h"
#include "packages/publisher-services/AnalyticsNetwork.h"

namespace Korvane::Services {

// Whatever a network has no use for does nothing.
class AbstractAnalytics : public Engine::Trackable {
public:
    virtual AnalyticsNetwork GetType() const = 0;
    // Started once. Until then the network gets nothing.
    virtual void Init(bool allowPersonalized, bool isNewUser) = 0;
    bool IsInited() const { return isInited; }
    virtual void SetCollectDataAvailable(bool /*isAvailable*/) {}

    virtual void SetUserProperties(const AnalyticsProperties& properties) {
        for (const auto& [title, value] : properties)
            SetUserProperty(title, value);
    }
    virtual void SetUserProperty(const std::string& /*title*/, const AnalyticsValue&) {}
    virtual void SetCustomerUserID(const std::string& /*id*/) {}
    virtual void IncreaseSessionId() {}
    virtual void SendEvent(const std::string& name, const AnalyticsProperties& properties) = 0;

    // The game loses and regains the player's attention.
    virtual void OnPause() {}
    virtual void OnResume() {}
    // After each second of active play.
    virtual void OnSecondTick() {}

protected:
    bool isInited = false;
};

// A network that is also told what advertisements earn.
class AbstractAnalyticsWithImpressionLevel : public AbstractAnalytics {
public:
    // One paid impression: `item` is the network that served it, `title` the placement ("af_rewarded"), `loadTime` is
    // in seconds.
    virtual void TrackRevenue(const std::string& item, double revenue, const std::string& currency,
                              const std::string& title, const std::string& category, float loadTime) = 0;

    // What the next one was shown for. Networks that are given the same map hear what the others add to it.
    void SetImpressionEventData(std::shared_ptr<AnalyticsProperties> parameters) {
        impressionEventDataParameters = std::move(parameters);
    }
    void SetImpressionEventDataParam(const std::string& key, const AnalyticsValue& value) {
        if (!impressionEventDataParameters)
            impressionEventDataParameters = std::make_shared<AnalyticsProperties>();
        impressionEventDataParameters->Set(key, value);
    }

protected:
    // Each impression uses them up.
    std::shared_ptr<AnalyticsProperties> TakeImpressionEventData() {
        const auto parameters = std::exchange(impressionEventDataParameters, nullptr);
        return parameters ? parameters : std::make_shared<AnalyticsProperties>();
    }

private:
    std::shared_ptr<AnalyticsProperties> impressionEventDataParameters;
};

} // namespace Korvane::Services
