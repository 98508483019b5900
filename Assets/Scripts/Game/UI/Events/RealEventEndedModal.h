// The window that takes the player home from an event that is over.
#pragma once

#include "engine/scene/Component.h"

namespace Core {
class CanvasModal;
}
namespace Game::Controller {
class LocationsController;
}

namespace Game::UI {

class RealEventEndedModal final : public Engine::Component {
public:
    void Return();

    static void Describe(Engine::Description<RealEventEndedModal>& d);

private:
    Controller::LocationsController* locations = nullptr;
    Core::CanvasModal* modal = nullptr;
};

} // namespace Game::UI
