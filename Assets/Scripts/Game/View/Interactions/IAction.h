// Something that an actor does, or is on its way to do, with an interactable. It occupies one activity until it is
// disposed of:
//
//     const std::shared_ptr<IAction> action = bed.TryStartAction(unit, Picking::Nearest);
//     ...                                                   // the unit walks to its place
//     action->isActive.Set(true);
//     ...
//     action->Dispose();
#pragma once

#include "engine/scene/SceneObject.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

namespace Game::View {

class ActionInfo;
class IActorView;
class IInteractable;

class IAction : public Engine::Trackable {
public:
    IAction(std::shared_ptr<const ActionInfo> info, IInteractable& interactable, IActorView& actorView);

    const ActionInfo& Info() const { return *info; }
    // None when it has left the scene.
    IInteractable* Interactable() const { return interactable.Get(); }
    // The same.
    IActorView* ActorView() const { return actor ? &actorView : nullptr; }
    // Who else is doing something with the interactable.
    std::vector<IActorView*> GetCompanions() const;

    // Whether the actor is at it. Stays false from its disposal on.
    Korvane::Helpers::ReactiveValue<bool> isActive;
    Korvane::Helpers::IReadOnlyReactive<bool>& IsDisposed() { return isDisposed; }
    // Frees the activity. Doing it twice is harmless.
    virtual void Dispose();

    // "Action[...]"
    std::string ToString() const;

private:
    std::shared_ptr<const ActionInfo> info;
    Engine::Ref<IInteractable> interactable;
    IActorView& actorView;
    Engine::Ref<Engine::SceneObject> actor; // none as soon as the actor is gone
    Korvane::Helpers::ReactiveValue<bool> isDisposed;
};

// One that takes its time: a cure, a construction.
class IActionWithProgress {
public:
    virtual ~IActionWithProgress() = default;
    virtual Korvane::Helpers::IReadOnlyReactive<bool>& InProgress() = 0;
    // From 0 to 1.
    virtual Korvane::Helpers::IReadOnlyReactive<float>& Progress() = 0;
    bool IsComplete() { return Progress() >= 1; }
};

} // namespace Game::View
