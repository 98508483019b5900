#include "Game/View/Notifications/PushNotificationController.h"

namespace Game::View {

void RegisterNotifications() {
    Engine::Class::Register<PushNotificationController>();
}

} // namespace Game::View
