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
    static void Describe(Engine::Description<RealEventEndedModal>& d);

protected:
    void OnStart() override;

private:
    void Return();

    Controller::LocationsController* locations = nullptr;
    Core::CanvasModal* modal = nullptr;
};

} // namespace Game::UI
