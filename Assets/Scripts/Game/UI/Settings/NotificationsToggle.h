// The switch for notices while the player is away. Stands beside a toggle.
#pragma once

#include "engine/scene/Component.h"

namespace Game::Controller {
class NotificationController;
}

namespace Game::UI {

class NotificationsToggle final : public Engine::Component {
public:
    static void Describe(Engine::Description<NotificationsToggle>& d);

protected:
    void OnCreate() override;

private:
    Controller::NotificationController* notifications = nullptr;
};

} // namespace Game::UI
