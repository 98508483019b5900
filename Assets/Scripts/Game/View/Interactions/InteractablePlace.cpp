#include "Game/View/Interactions/InteractablePlace.h"

#include "Game/View/Locations/LocationView.h"

namespace Game::View {

void InteractablePlace::OnStart() {
    Interactable::OnStart();
    if (auto* const location = Object().GetInParents<LocationView>())
        location->Add(*this);
}

std::shared_ptr<IAction> InteractablePlace::CreateAction(const Activity& activity, IActorView& actor) {
    return Engine::Make<PlaceAction>(activity, *this, actor);
}

void InteractablePlace::Describe(Engine::Description<InteractablePlace>& d) {
    d.Bases<IInteractable>();
    DescribeActivities(d);
}

void PlaceActionInfo::Describe(Engine::Description<PlaceActionInfo>& d) {
    d.Bases<ActionInfo>();
    d.Authored<&PlaceActionInfo::stay>();
}

} // namespace Game::View
