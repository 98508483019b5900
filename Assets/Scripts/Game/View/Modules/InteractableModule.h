// What units do with a module together: sleep in it, cure somebody, build it. Its mode says who has to be there before
// anything makes progress.
#pragma once

#include "Game/View/Interactions/IInteractable.h"
#include "Game/View/Modules/ModuleView.h"

namespace Game::View {

enum class InteractionMode {
    Collective,         // all activities together
    Solo,               // each on its own
    FirstServesOther,   // the first one is the host's, all others are his clients'
    OddServesEven,      // pairs: the second place is offered when the first one is taken
    WaitOtherAndServes, // each on its own, as soon as another module is at work
    WaitTwoAndServes,   // the first one is the host's, and there must be two clients
};

class InteractableModule : public IInteractable {
public:
    ModuleView& Entity() override;
    virtual InteractionMode Mode() const = 0;

    Korvane::Helpers::IReadOnlyReactive<bool>& InProgress() { return inProgress; }
    // Whether somebody is here who can't go on without another.
    bool IsWaitingCompanion() const;
    // Who is here to do something that this actor can't do.
    std::vector<IActorView*> GetCompanionsFor(const IActorView& actor) const;

    static void Describe(Engine::Description<InteractableModule>& d);

protected:
    void OnCreate() override;
    void OnStart() override;
    std::vector<Activity> GetActivities(const IActorView& actor) const override;

    virtual bool IsProgressing() const;
    // Runs as long as the module makes progress, then it is cancelled.
    virtual Engine::Task<> ProgressAsync(Engine::CancellationToken token) = 0;

private:
    void ListenAction(IAction* action);
    void ForgetAction(IAction* action);
    void UpdateState();

    // Places of activities.
    bool IsTaken(size_t place) const;
    bool IsActive(size_t place) const;

    ModuleView* entity = nullptr;
    Korvane::Helpers::ReactiveValue<bool> inProgress;
    bool isUpdating = false;
    Engine::CancellationSource progress{Lifetime()};
};

} // namespace Game::View
