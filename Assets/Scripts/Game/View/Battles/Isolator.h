// The cool-off corner in the scene: who has to stay there isn't to be seen, and comes out by its exit.
#pragma once

#include "engine/scene/References.h"

namespace Game::Controller {
class IsolatorController;
class UnitController;
} // namespace Game::Controller

namespace Game::View {

class UnitsView;

class Isolator final : public Engine::Component {
public:
    // "exitPlace"
    static void Describe(Engine::Description<Isolator>& d);

protected:
    void OnStart() override;

private:
    void Show(Controller::UnitController* unit, bool isIsolated);

    Engine::Ref<Engine::SceneObject> exitPlace;
    Controller::IsolatorController* isolator = nullptr; // injected
    UnitsView* unitsView = nullptr;                     // injected
};

} // namespace Game::View
