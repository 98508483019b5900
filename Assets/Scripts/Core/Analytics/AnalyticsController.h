// The game's one way to the analytics networks. On its own it counts play sessions, the time played, balances and
// spending, and advertisements.
#pragma once

#include "Core/Analytics/AnalyticsInfo.h"
#include "Core/Analytics/AnalyticsSlot.h"
#include "Core/Analytics/IAnalyticsController.h"
#include "Core/Controller.h"

namespace Korvane::Services {
class IKorvane;
}

namespace Core {

class AdsController;
class TimeController;
class TradeController;

class AnalyticsController : public Controller<AnalyticsInfo, AnalyticsSlot>, public IAnalyticsController {
public:
    AnalyticsController(AnalyticsInfo& info, AnalyticsSlot& slot, TimeController& time, TradeController& trade,
                        AdsController& ads);
    // Counts the session, once a run, then the time played.
    Engine::Task<> StartAsync(Engine::CancellationToken);

    void LogEvent(const std::string& eventName, const Arguments& arguments) override;
    void LogEventFirebase(const std::string& eventName, const Arguments& arguments);
    void LogEventForced(const std::string& eventName, const Arguments& arguments);
    void SetImpressionEventData(const Arguments& arguments) override;
    // Adds to them.
    void SetImpressionEventDataParam(const Arguments& arguments);
    void SetUntracked(const std::string& propertyName, const Value& value) override;

    double Get(const std::string& propertyName) const override;
    void SetDefault(const std::string& propertyName, double value) override;
    void Set(const std::string& propertyName, double value) override;
    double Add(const std::string& propertyName, double value) override;
    // Set the number when it was never written or the new one is higher, or lower; whether they did.
    bool Max(const std::string& propertyName, double value);
    bool Min(const std::string& propertyName, double value);

    // Which notice opened the game. Told with the start of the session.
    void SetPushNotificationData(const std::string& source) { pushNotificationState = source; }

private:
    using Network = Korvane::Services::AnalyticsNetwork;

    void WatchSession(TimeController& time);
    void WatchMoney(TradeController& trade);
    void WatchAds(AdsController& ads);
    void SetDeclared(const PropertyInfo<double>& property);
    void Send(const std::string& eventName, const Arguments& arguments, std::initializer_list<Network> networks,
              bool forced = false);

    Korvane::Services::IKorvane& services;
    std::string pushNotificationState = "none";
};

} // namespace Core
