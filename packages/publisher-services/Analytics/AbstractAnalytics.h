// What the publisher services ask of each analytics network's wrapper.
#pragma once

#include "packages/publisher-services/AnalyticsNetwork.h"

namespace Korvane::Services {

class AbstractAnalytics {
public:
    virtual ~AbstractAnalytics() = default;

    virtual AnalyticsNetwork GetType() const = 0;
    // Started once. Until then the network gets nothing.
    virtual void Init(bool allowPersonalized, bool isNewUser) = 0;
    bool IsInited() const { return isInited; }
    virtual void SetCollectDataAvailable(bool isAvailable) = 0;

    virtual void SetUserProperties(const AnalyticsProperties& properties) = 0;
    virtual void SetUserProperty(const std::string& title, const AnalyticsValue& value) = 0;
    virtual void SetCustomerUserID(const std::string& id) = 0;
    virtual void IncreaseSessionId() = 0;
    virtual void SendEvent(const std::string& name) = 0;
    virtual void SendEvent(const std::string& name, const AnalyticsProperties& properties) = 0;

    // The game loses and regains the player's attention.
    virtual void OnPause() = 0;
    virtual void OnResume() = 0;
    // After each second of active play.
    virtual void OnSecondTick() = 0;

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
};

} // namespace Korvane::Services
