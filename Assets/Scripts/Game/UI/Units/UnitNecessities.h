// Everything that one unit needs, bar by bar.
#pragma once

#include "engine/scene/Template.h"

namespace Game::Controller {
class NecessitiesController;
}
namespace Game::View {
class UnitView;
}

namespace Game::UI {

class UnitNecessities final : public Engine::Component {
public:
    // "necessityUI": the template of a bar; "necessitiesPlace": where they stand. Its object isn't to be seen for a
    // unit that needs nothing.
    static void Describe(Engine::Description<UnitNecessities>& d);

protected:
    void OnStart() override;

private:
    Engine::Ref<Engine::SceneObject> necessitiesPlace;
    Engine::Template necessityUI;
    Controller::NecessitiesController* necessities = nullptr; // injected
    Engine::Ref<View::UnitView> unitView;                     // injected
};

} // namespace Game::UI
