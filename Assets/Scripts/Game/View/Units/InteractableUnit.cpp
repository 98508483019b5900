#include "Game/View/Units/InteractableUnit.h"

#include "Game/View/Units/UnitView.h"

namespace Game::View {

Engine::Component& InteractableUnit::Entity() {
    return *Object().Get<UnitView>();
}

std::shared_ptr<IAction> InteractableUnit::CreateAction(const Activity& activity, IActorView& actor) {
    return Engine::Make<UnitInteraction>(activity, *this, actor);
}

void InteractableUnit::Describe(Engine::Description<InteractableUnit>& d) {
    d.Bases<IInteractable>();
    DescribeActivities(d);
}

void UnitActionInfo::Describe(Engine::Description<UnitActionInfo>& d) {
    d.Bases<ActionInfo>();
    d.Authored<&UnitActionInfo::forcedDuration>();
}

} // namespace Game::View
