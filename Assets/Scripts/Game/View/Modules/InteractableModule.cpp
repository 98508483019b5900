#include "Game/View/Modules/InteractableModule.h"

#include "Core/Reactive/TemporalValue.h"
#include "Game/View/Interactions/ActionInfo.h"

namespace Game::View {

void InteractableModule::OnCreate() {
    entity = Object().Get<ModuleView>();
}

ModuleView& InteractableModule::Entity() {
    if (!entity)
        throw std::logic_error("There is no ModuleView beside the interactable of " + Object().Path() + ".");
    return *entity;
}

void InteractableModule::OnStart() {
    IInteractable::OnStart();
    WatchActions(this, &InteractableModule::ListenAction);
    OnActionStopped.AddListener(this, &InteractableModule::ForgetAction);
}

void InteractableModule::ListenAction(IAction* action) {
    action->isActive.OnChanged.AddListener(this, &InteractableModule::UpdateState);
    UpdateState();
}

void InteractableModule::ForgetAction(IAction* action) {
    action->isActive.OnChanged.RemoveListener(this, &InteractableModule::UpdateState);
    UpdateState();
}

// Whoever hears of the progress may start and stop actions; what that changes is looked at afterwards.
void InteractableModule::UpdateState() {
    if (isUpdating)
        return;
    const Core::TemporalValue updating(isUpdating, true);
    while (inProgress != IsProgressing()) {
        if (inProgress)
            progress.Cancel();
        else
            ProgressAsync(progress.Restart()).Forget();
        inProgress.Set(!inProgress);
    }
}

bool InteractableModule::IsTaken(size_t place) const {
    const auto activities = AllActivities();
    return place < activities.size() && TryGetAction(*activities[place]);
}

bool InteractableModule::IsActive(size_t place) const {
    return IsTaken(place) && TryGetAction(*AllActivities()[place])->isActive;
}

bool InteractableModule::IsProgressing() const {
    const size_t count = AllActivities().size();
    size_t active = 0;
    for (size_t place = 0; place < count; place++)
        active += IsActive(place);

    switch (Mode()) {
    case InteractionMode::Collective:
        return active == count;
    case InteractionMode::Solo:
    case InteractionMode::WaitOtherAndServes:
        return active > 0;
    case InteractionMode::FirstServesOther:
        return IsActive(0) && active > 1;
    case InteractionMode::OddServesEven:
        for (size_t place = 0; place < count; place += 2)
            if (IsActive(place) && IsActive(place + 1))
                return true;
        return false;
    case InteractionMode::WaitTwoAndServes:
        return IsActive(0) && IsActive(1) && IsActive(2);
    }
    return false;
}

bool InteractableModule::IsWaitingCompanion() const {
    const size_t count = AllActivities().size(), taken = Actions().size();
    switch (Mode()) {
    case InteractionMode::Solo:
    case InteractionMode::WaitOtherAndServes:
        return false;
    case InteractionMode::Collective:
        return taken > 0 && taken < count;
    case InteractionMode::FirstServesOther:
    case InteractionMode::WaitTwoAndServes:
        return IsTaken(0) ? taken == 1 : taken > 0;
    case InteractionMode::OddServesEven:
        for (size_t place = 0; place < count; place += 2)
            if (IsTaken(place) != IsTaken(place + 1))
                return true;
        return false;
    }
    return false;
}

std::vector<IActorView*> InteractableModule::GetCompanionsFor(const IActorView& actor) const {
    std::vector<IActorView*> companions;
    for (const auto& action : Actions())
        if (IActorView* const other = action->ActorView(); other && !action->Info().MatchActor(actor))
            companions.push_back(other);
    return companions;
}

auto InteractableModule::GetActivities(const IActorView& actor) const -> std::vector<Activity> {
    std::vector<Activity> offered = IInteractable::GetActivities(actor);
    if (Mode() == InteractionMode::OddServesEven)
        std::erase_if(offered, [&](const Activity& activity) {
            const int place = IndexOf(*activity);
            return place % 2 == 1 && !IsTaken(size_t(place) - 1);
        });
    return offered;
}

void InteractableModule::Describe(Engine::Description<InteractableModule>& d) {
    d.Bases<IInteractable>();
}

} // namespace Game::View
