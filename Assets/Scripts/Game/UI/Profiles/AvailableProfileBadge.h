// Calls the player while somebody waits at the gate.
#pragma once

#include "Game/UI/Controls/Badge.h"

namespace Game::Controller {
class ProfilesAvailabilityController;
}

namespace Game::UI {

class AvailableProfileBadge final : public Badge {
public:
    static void Describe(Engine::Description<AvailableProfileBadge>& d);

protected:
    void OnStart() override;

private:
    void CheckUnowned();

    Controller::ProfilesAvailabilityController* availabilities = nullptr; // injected
};

} // namespace Game::UI
