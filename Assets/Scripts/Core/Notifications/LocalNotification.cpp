#include "Core/Notifications/LocalNotification.h"

#include "engine/device/Journal.h"
#include "engine/runtime/Program.h"
#include "engine/runtime/Settings.h"

namespace Core::LocalNotification {

constexpr int Places = 32;
// Whom the calls are for on a phone.
constexpr char FullClassName[] = "com.korvane.notifications.EngineNotificationManager";
// What a tapped notice opens on a phone.
constexpr char MainActivityClassName[] = "org.korvane.korvanesdkengine.KorvaneEngineSDKActivity";

static void Call(const char* method, Engine::Json::List arguments = {}) {
    Engine::Program::Part<Engine::Journal>().Write(
        "Notifications", {{"class", FullClassName}, {"request", method}, {"arguments", std::move(arguments)}});
}

int SendNotification(int id, const Notice& notice) {
    const int place = id % Places;
    // Where a phone has room for one line it shows the second message.
    Call("SendNotification",
         {place, notice.delaySeconds * 1000, notice.title, notice.message, int(notice.smallIcon), notice.bigIcon,
          notice.message, notice.sound, notice.vibrate, notice.key, MainActivityClassName});
    Engine::Log::Info("Send android notification " + std::to_string(place));
    return place;
}

void CancelNotification(int id) {
    Call("CancelNotification", {id});
}

void CancelAllNotifications() {
    for (int id = 0; id < Places; id++)
        CancelNotification(id);
}

void ClearAllNotifications() {
    Call("ClearAll");
}

// Only the settings can speak for one.
bool IsDeviceThere() {
    return Engine::Settings::IsTold("notices");
}

bool IsDeviceNotificationEnabled() {
    Call("IsDeviceNotificationEnabled");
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
