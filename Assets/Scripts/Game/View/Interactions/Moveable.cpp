#include "Game/View/Interactions/Moveable.h"

#include "Game/View/Locations/LocationView.h"

namespace Game::View {

static bool IsAt(const Engine::SceneObject& object, const Engine::SceneObject& point) {
    return (object.Position() - point.Position()).Length() < 1e-5f;
}

void Moveable::OnStart() {
    Interactable::OnStart();
    if (auto* const location = Object().GetInParents<LocationView>())
        location->Add(*this);
}

bool Moveable::IsDelivered() const {
    return std::ranges::all_of(Activities(), [](const auto& carry) { return IsAt(*carry->object, *carry->to); });
}

std::shared_ptr<IAction> Moveable::TryStartAction(IActorView& actor, bool back) {
    const bool isWanted = std::ranges::any_of(Activities(), [&](const auto& carry) {
        const Engine::SceneObject& target = back ? *carry->from : *carry->to;
        return carry->MatchActor(actor) && !TryGetAction(*carry) && carry->from->IsSwitchedOn() &&
               carry->to->IsSwitchedOn() && !IsAt(*carry->object, target);
    });
    return isWanted ? TryStartAction(actor, Picking::Fast) : nullptr;
}

std::shared_ptr<IAction> Moveable::CreateAction(const Activity& activity, IActorView& actor) {
    return Engine::Make<MoveableAction>(activity, *this, actor);
}

void Moveable::Describe(Engine::Description<Moveable>& d) {
    d.Bases<IInteractable>();
    DescribeActivities(d);
}

void MoveableActionInfo::Describe(Engine::Description<MoveableActionInfo>& d) {
    d.Bases<ActionInfo>();
    d.Authored<&MoveableActionInfo::object, &MoveableActionInfo::from, &MoveableActionInfo::to,
               &MoveableActionInfo::speed, &MoveableActionInfo::threshold>();
}

} // namespace Game::View
