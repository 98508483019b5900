#include "Game/Controller/Notifications/NotificationController.h"

#include "Core/Notifications/LocalNotification.h"
#include "Game/Controller/Analytics/AnalyticsController.h"
#include "engine/runtime/Words.h"

namespace Game::Controller {

namespace LocalNotification = Core::LocalNotification;

NotificationController::NotificationController(AnalyticsController& analytics) : analytics(analytics) {
    ReportStatus();
    if (const std::string key = LocalNotification::GetNotificationKey(); !Engine::IsBlank(key))
        analytics.SetPushNotificationData(key);
    ClearAll();
}

void NotificationController::SetPushEnabled(bool enabled) {
    isPushEnabled.Set(enabled);
    ReportStatus();
}

void NotificationController::ReportStatus() {
    analytics.SetUntracked("ui_notifications", IsPushEnabled() && LocalNotification::IsDeviceNotificationEnabled()
                                                   ? "enabled"
                                                   : "disabled");
}

void NotificationController::Schedule(const std::string& channelId, int notificationId, int64_t delaySeconds,
                                      const std::string& title, const std::string& body, const std::string& largeIcon) {
    LocalNotification::SendNotification(
        notificationId,
        {.delaySeconds = delaySeconds, .title = title, .message = body, .bigIcon = largeIcon, .key = channelId});
}

void NotificationController::ClearAll() {
    LocalNotification::CancelAllNotifications();
    LocalNotification::ClearAllNotifications();
}

} // namespace Game::Controller
