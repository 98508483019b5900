#include "Core/Notifications/LocalNotification.h"

#include "engine/device/Journal.h"
#include "engine/runtime/Program.h"
#include "engine/runtime/Settings.h"

namespace Core::LocalNotification {

static void Write(const Engine::Json::Object& details) {
    Engine::Program::Part<Engine::Journal>().Write("Notifications", details);
}

int SendNotification(int id, const Notice& notice) {
    constexpr int Places = 32;
    const int place = id % Places;
    Write({{"id", place},
           {"delay", notice.delaySeconds * 1000},
           {"title", notice.title},
           {"message", notice.message},
           {"smallIcon", int(notice.smallIcon)},
           {"bigIcon", notice.bigIcon},
           {"sound", notice.sound},
           {"vibrate", notice.vibrate},
           {"key", notice.key}});
    return place;
}

void CancelNotification(int id) {
    Write({{"request", "CancelNotification"}, {"id", id}});
}

void CancelAllNotifications() {
    Write({{"request", "CancelAllNotifications"}});
}

void ClearAllNotifications() {
    Write({{"request", "ClearAll"}});
}

bool IsDeviceNotificationEnabled() {
    return Engine::Settings::Flag("notices", true);
}

bool IsLaunchedFromNotification() {
    return !GetNotificationKey().empty();
}

std::string GetNotificationKey() {
    return Engine::Settings::Text("openedByNotice", "");
}

int64_t GetLaunchNotificationTime() {
    return int64_t(Engine::Settings::Number("noticeTime", 0));
}

} // namespace Core::LocalNotification
