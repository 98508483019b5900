// Shows a button only while a module is there.
#pragma once

#include "engine/scene/References.h"

namespace Game::Controller {
class LocationController;
}
namespace Game::Data {
class ModuleId;
}

namespace Game::UI {

class ResearchButtonVisibility final : public Engine::Component {
public:
    // In a location without such a module the button stays as it was authored.
    static void Describe(Engine::Description<ResearchButtonVisibility>& d);

protected:
    void OnStart() override;

private:
    Engine::Ref<Engine::SceneObject> button;
    Data::ModuleId* moduleId = nullptr;
    Controller::LocationController* location = nullptr;
};

} // namespace Game::UI
