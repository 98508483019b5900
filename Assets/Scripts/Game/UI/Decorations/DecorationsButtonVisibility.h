// Shows the way to the decorations where there is something to decorate, as long as a module is there.
#pragma once

#include "engine/scene/References.h"

namespace Game::Controller {
class DecorationsController;
}
namespace Game::Data {
class ModuleId;
}

namespace Game::UI {

class DecorationsButtonVisibility final : public Engine::Component {
public:
    static void Describe(Engine::Description<DecorationsButtonVisibility>& d);

protected:
    void OnStart() override;

private:
    Engine::Ref<Engine::SceneObject> button; // stays as it was authored elsewhere
    Data::ModuleId* moduleId = nullptr;
    Controller::DecorationsController* decorations = nullptr;
};

} // namespace Game::UI
