// Whether the player wants notices from the game while he is away, and the way to send them.
#pragma once

#include "packages/helpers/Reactive/ReactivePlayerPref.h"

namespace Core {
class IAnalyticsController;
}

namespace Game::Controller {

class NotificationController final : public Engine::Trackable {
public:
    explicit NotificationController(Core::IAnalyticsController& analytics);

    bool IsPushEnabled() const { return isPushEnabled; }
    void SetPushEnabled(bool enabled);

    void Schedule(const std::string& channelId, int notificationId, int64_t delaySeconds, const std::string& title,
                  const std::string& body);
    void ClearAll();

private:
    void ReportStatus();

    Core::IAnalyticsController& analytics;
    Korvane::Helpers::ReactivePlayerPrefBool isPushEnabled{"IsPushEnabled", true};
};

} // namespace Game::Controller
