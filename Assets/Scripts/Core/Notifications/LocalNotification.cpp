#include "Core/Notifications/LocalNotification.h"

#include "engine/device/Journal.h"
#include "engine/runtime/Program.h"

namespace Core::LocalNotification {

static void Write(const Engine::Json::Object& details) {
    Engine::Program::Part<Engine::Journal>().Write("Notifications", details);
}

int SendNotification(int id, int64_t delaySeconds, const std::string& title, const std::string& message,
                     const std::string& key) {
    constexpr int Places = 32;
    const int place = id % Places;
    Write({{"id", place}, {"delay", delaySeconds}, {"title", title}, {"message", message}, {"key", key}});
    return place;
}

void ClearAll() {
    Write({{"request", "ClearAll"}});
}

} // namespace Core::LocalNotification
