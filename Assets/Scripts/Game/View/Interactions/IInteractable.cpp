#include "Game/View/Interactions/IInteractable.h"

#include "Game/View/Interactions/ActionInfo.h"
#include "engine/runtime/Scope.h"

namespace Game::View {

IAction::IAction(std::shared_ptr<const ActionInfo> info, IInteractable& interactable, IActorView& actorView)
    : isActive([this](bool active) { return active && !isDisposed; }), info(std::move(info)),
      interactable(&interactable), actorView(actorView), actor(&actorView.Object()) {}

std::vector<IActorView*> IAction::GetCompanions() const {
    std::vector<IActorView*> companions;
    if (interactable)
        for (const auto& each : interactable->Actions())
            if (IActorView* const other = each->ActorView(); other && other != &actorView)
                companions.push_back(other);
    return companions;
}

void IAction::Dispose() {
    if (interactable)
        interactable->StopAction(*this);
    isActive.Set(false);
    isDisposed.Set(true);
}

std::string IAction::ToString() const {
    return "Action[" + info->ToString() + "]";
}

// What an activity's filters and resolvers ask for may be the interactable itself.
void IInteractable::OnStart() {
    Engine::Scope scope(container.Get());
    scope.Instance<IInteractable>(*this);
    for (const auto& activity : AllActivities())
        activity->Inject(scope);
}

std::vector<std::shared_ptr<IAction>> IInteractable::Actions() const {
    std::vector<std::shared_ptr<IAction>> running;
    for (const auto& [activity, action] : actions)
        running.push_back(action);
    return running;
}

std::shared_ptr<IAction> IInteractable::TryGetAction(const ActionInfo& activity) const {
    const auto* const action = actions.Find(&activity);
    return action ? *action : nullptr;
}

int IInteractable::IndexOf(const ActionInfo& activity) const {
    const auto all = AllActivities();
    const auto found = std::ranges::find(all, &activity, [](const auto& each) { return each.get(); });
    return found == all.end() ? -1 : int(found - all.begin());
}

std::vector<Engine::SceneObject*> IInteractable::Places() const {
    std::vector<Engine::SceneObject*> places;
    for (const auto& activity : AllActivities())
        if (IsOffered(*activity))
            places.push_back(activity->place ? activity->place.Get() : &Object());
    return places;
}

auto IInteractable::GetActivities(const IActorView& actor) const -> std::vector<Activity> {
    std::vector<Activity> matching;
    for (const auto& activity : AllActivities())
        if (activity->MatchActor(actor))
            matching.push_back(activity);
    return matching;
}

std::shared_ptr<IAction> IInteractable::TryStartAction(IActorView& actor, Picking picking) {
    if (!AllowStartAction())
        return nullptr;
    std::vector<Activity> free = GetActivities(actor);
    std::erase_if(free,
                  [&](const Activity& activity) { return actions.Find(activity.get()) || !IsOffered(*activity); });
    if (free.empty())
        return nullptr;

    Activity chosen = free.front();
    if (picking == Picking::Random)
        chosen = Korvane::Helpers::GetRandom(free);
    else if (picking == Picking::Nearest) {
        const Engine::Vector3 from = actor.Object().Position();
        chosen = *std::ranges::min_element(free, {}, [&](const Activity& activity) {
            const Engine::SceneObject& place = activity->place ? *activity->place : Object();
            return (place.Position() - from).Length();
        });
    }
    const std::shared_ptr<IAction> action = CreateAction(chosen, actor);
    actions[chosen.get()] = action;
    OnActionStarted.RaiseIsolated(action.get());
    return action;
}

void IInteractable::StopAction(IAction& action) {
    const std::shared_ptr<IAction> running = TryGetAction(action.Info());
    if (running.get() != &action)
        return;
    actions.Remove(&action.Info());
    OnActionStopped.RaiseIsolated(&action);
}

void IInteractable::Describe(Engine::Description<IInteractable>& d) {
    d.Bases<Component>();
    d.Injected(&IInteractable::container, false);
}

} // namespace Game::View
