// What actors can act on: a bed, a building site, a cart. It offers a fixed list of activities; each is free or taken
// by one action.
#pragma once

#include "Game/View/Interactions/IAction.h"
#include "engine/runtime/OrderedMap.h"
#include "engine/scene/Component.h"
#include "packages/helpers/Extensions/ExtensionsList.h"

namespace Game::View {

enum class Picking {
    Fast,    // the first free activity
    Random,  // any
    Nearest, // the one whose place is nearest to the actor
};

class IInteractable : public Engine::Component {
public:
    // What it stands for: a module's view, a unit, or itself.
    virtual Engine::Component& Entity() = 0;

    // What is being done here, in the order of its beginning.
    std::vector<std::shared_ptr<IAction>> Actions() const;
    // Takes a free activity that the actor may do; none when there isn't one. The caller disposes of the action.
    virtual std::shared_ptr<IAction> TryStartAction(IActorView& actor, Picking picking);
    // The action that has taken that activity; none when it is free.
    std::shared_ptr<IAction> TryGetAction(const ActionInfo& activity) const;
    // Its place among the activities; -1 when it is none of them.
    int IndexOf(const ActionInfo& activity) const;

    // Where one can do something here at the moment, or could if nobody else did.
    std::vector<Engine::SceneObject*> Places() const;

    // Both are told after the fact.
    Engine::Event<IAction*> OnActionStarted, OnActionStopped;
    // Listens to starts, and is called at once for every action that runs already.
    template <class T, class M>
    void WatchActions(T* target, M method) {
        const auto listener = OnActionStarted.AddListener(target, method);
        Korvane::Helpers::ForEach(Actions(), [&](const auto& action) { listener(action.get()); });
    }

    static void Describe(Engine::Description<IInteractable>& d);

protected:
    using Activity = std::shared_ptr<const ActionInfo>;

    void OnStart() override;

    // Whether that activity can be taken at the moment.
    virtual bool IsOffered(const ActionInfo&) const { return true; }
    virtual bool AllowStartAction() const = 0;
    virtual std::vector<std::shared_ptr<ActionInfo>> AllActivities() const = 0;
    // Those that the actor may do.
    virtual std::vector<Activity> GetActivities(const IActorView& actor) const;
    virtual std::shared_ptr<IAction> CreateAction(const Activity& activity, IActorView& actor) = 0;

private:
    friend class IAction;
    void StopAction(IAction& action);

    Engine::Ref<Engine::Scope> container; // injected
    Engine::OrderedMap<const ActionInfo*, std::shared_ptr<IAction>> actions;
};

} // namespace Game::View
