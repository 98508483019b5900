// Whether the player wants notices from the game while he is away, and the way to send them.
#pragma once

#include "packages/helpers/Reactive/ReactivePlayerPref.h"

namespace Game::Controller {

class AnalyticsController;

class NotificationController final : public Engine::Trackable {
public:
    explicit NotificationController(AnalyticsController& analytics);

    bool IsPushEnabled() const { return isPushEnabled; }
    void SetPushEnabled(bool enabled);

    void Schedule(const std::string& channelId, int notificationId, int64_t delaySeconds, const std::string& title,
                  const std::string& body, const std::string& largeIcon);
    void ClearAll();

private:
    void ReportStatus();

    AnalyticsController& analytics;
    Korvane::Helpers::ReactivePlayerPrefBool isPushEnabled{"IsPushEnabled", true};
};

} // namespace Game::Controller
