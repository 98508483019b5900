// Calls the player when a place may be opened.
#pragma once

#include "Game/UI/Controls/Badge.h"

namespace Game::Controller {
class LocationsController;
}

namespace Game::UI {

class VacantLocationBadge final : public Badge {
public:
    static void Describe(Engine::Description<VacantLocationBadge>& d);

protected:
    void OnStart() override;

private:
    void UpdateCount();

    Controller::LocationsController* locations = nullptr; // injected
};

} // namespace Game::UI
