#include "Game/UI/Settings/NotificationsToggle.h"

#include "Game/Controller/Notifications/NotificationController.h"
#include "engine/canvas/Toggle.h"

namespace Game::UI {

void NotificationsToggle::OnCreate() {
    auto* const toggle = Object().Get<Engine::Toggle>();
    if (!toggle)
        return;
    toggle->SetOn(notifications->IsPushEnabled());
    toggle->OnValueChanged.AddListener(notifications, &Controller::NotificationController::SetPushEnabled);
}

void NotificationsToggle::Describe(Engine::Description<NotificationsToggle>& d) {
    d.Bases<Component>();
    d.Injected(&NotificationsToggle::notifications);
}

} // namespace Game::UI
