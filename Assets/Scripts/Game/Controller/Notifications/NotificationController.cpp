#include "Game/Controller/Notifications/NotificationController.h"

#include "Core/Analytics/IAnalyticsController.h"
#include "Core/Notifications/LocalNotification.h"

namespace Game::Controller {

NotificationController::NotificationController(Core::IAnalyticsController& analytics) : analytics(analytics) {
    ReportStatus();
    ClearAll();
}

void NotificationController::SetPushEnabled(bool enabled) {
    isPushEnabled.Set(enabled);
    ReportStatus();
}

void NotificationController::ReportStatus() {
    analytics.SetUntracked("ui_notifications", IsPushEnabled() ? "enabled" : "disabled");
}

void NotificationController::Schedule(const std::string& channelId, int notificationId, int64_t delaySeconds,
                                      const std::string& title, const std::string& body) {
    Core::LocalNotification::SendNotification(notificationId, delaySeconds, title, body, channelId);
}

void NotificationController::ClearAll() {
    Core::LocalNotification::ClearAll();
}

} // namespace Game::Controller
