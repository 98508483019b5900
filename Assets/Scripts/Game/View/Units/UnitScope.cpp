#include "Game/View/Units/UnitScope.h"

#include "Game/Controller/Units/UnitController.h"

namespace Game::View {

Engine::SceneObject& UnitScope::Make(const Engine::Template& look, Engine::SceneObject& parent,
                                     const std::shared_ptr<Controller::UnitController>& unit) {
    return look.Make(parent, nullptr, [&](Engine::SceneObject& object) { object.GetOrAdd<UnitScope>().unit = unit; });
}

void UnitScope::Configure(Engine::Scope& scope) {
    scope.Instance(unit);
}

void UnitScope::Describe(Engine::Description<UnitScope>& d) {
    d.Bases<ScopeObject>();
}

} // namespace Game::View
