// The scope of one unit in the scene. Whatever stands on the unit's object or below it is handed the unit, also what is
// added later.
#pragma once

#include "engine/scene/ScopeObject.h"
#include "engine/scene/Template.h"

namespace Game::Controller {
class UnitController;
}

namespace Game::View {

class UnitScope final : public Engine::ScopeObject {
public:
    // Lets a unit appear below the parent, as that template says.
    static Engine::SceneObject& Make(const Engine::Template& look, Engine::SceneObject& parent,
                                     const std::shared_ptr<Controller::UnitController>& unit);

    static void Describe(Engine::Description<UnitScope>& d);

protected:
    void Configure(Engine::Scope& scope) override;

private:
    std::shared_ptr<Controller::UnitController> unit;
};

} // namespace Game::View
