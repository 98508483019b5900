// Stands for networks that the game has no wrapper for. One sees in the log what they miss.
#pragma once

#include "engine/runtime/Log.h"
#include "packages/publisher-services/Analytics/AbstractAnalytics.h"

namespace Korvane::Services {

class DummyAnalytics final : public AbstractAnalytics {
public:
    AnalyticsNetwork GetType() const override { return AnalyticsNetwork::Dummy; }
    void Init(bool, bool) override { isInited = true; }

    void SetUserProperties(const AnalyticsProperties&) override { Engine::Log::Info("Analytics SetUserProperties"); }
    void SetUserProperty(const std::string&, const AnalyticsValue&) override {
        Engine::Log::Info("Analytics SetUserProperty");
    }
    void SetCustomerUserID(const std::string&) override { Engine::Log::Info("Analytics SetCustomerUserID"); }
    void SendEvent(const std::string& name, const AnalyticsProperties&) override {
        Engine::Log::Info("Analytics sendEvent " + name);
    }
};

} // namespace Korvane::Services
