// One activity that an interactable offers: where it is done, who may do it, and how it looks. Each takes one actor at
// a time.
//
//     "activities": [{"place": "PlaceLeft", "actorAnimation": "sleep"}, {"place": "PlaceRight"}]
#pragma once

#include "Game/View/Interactions/IActorView.h"
#include "engine/scene/AnimationClip.h"
#include "engine/scene/References.h"

#include <optional>

namespace Engine {
class Scope;
}

namespace Game::View {

class ActionPath;
class IAction;

// Decides which actors may take an activity. Filters form trees.
class IActorFilter : public Engine::Trackable {
public:
    static constexpr bool MayBeMissing = true;
    virtual bool IsSatisfied(const IActorView& actor) const = 0;
    virtual std::vector<IActorFilter*> Children() const { return {}; }
    virtual std::string ToString() const = 0;
    static void Describe(Engine::Description<IActorFilter>& d);
};

// Chooses the clip that goes with an action. Resolvers form trees too.
class IAnimationResolver : public Engine::Trackable {
public:
    struct Choice {
        Engine::AnimationClip* clip = nullptr;
        const IAnimationResolver* winner = nullptr; // the one that chose it
    };
    virtual std::optional<Choice> TryResolve(IAction& action) const = 0;
    virtual std::vector<IAnimationResolver*> Children() const { return {}; }
    virtual std::string ToString() const = 0;

    // Fills the tree below it with what it needs, and tells everybody in it who stands above.
    void Inject(Engine::Scope& scope);
    // None for the topmost.
    const IAnimationResolver* Parent() const { return parent; }
    // The nearest T on the way up, beginning here: why this one was asked. None when there is no such reason.
    template <class T>
    const T* IsCaused() const {
        for (const IAnimationResolver* each = this; each; each = each->parent)
            if (const T* const cause = dynamic_cast<const T*>(each))
                return cause;
        return nullptr;
    }
    static void Describe(Engine::Description<IAnimationResolver>& d);

private:
    const IAnimationResolver* parent = nullptr;
};

class ActionInfo : public Engine::Trackable {
public:
    // Where the actor does it; none: where the interactable stands.
    Engine::Ref<Engine::SceneObject> place;
    // What the actor walks along meanwhile; may be none.
    Engine::Ref<ActionPath> path;
    // Short for resolvers that let the interactable move while the action makes progress, and the actor while he is at
    // it.
    Engine::AnimationClip* interactableAnimation = nullptr;
    Engine::AnimationClip* actorAnimation = nullptr;
    std::shared_ptr<IAnimationResolver> interactableAnimationResolver, actorAnimationResolver;
    // None: anybody may.
    std::shared_ptr<IActorFilter> filter;

    bool MatchActor(const IActorView& actor) const { return !filter || filter->IsSatisfied(actor); }
    // In seconds, by its clips.
    virtual float Duration() const;
    std::optional<IAnimationResolver::Choice> TryGetActor(IAction& action) const;
    std::optional<IAnimationResolver::Choice> TryGetInteractable(IAction& action) const;

    // Fills the activity and its trees with what they need; the scope knows the interactable that they belong to.
    void Inject(Engine::Scope& scope);

    std::string ToString() const;
    static void Describe(Engine::Description<ActionInfo>& d);
};

} // namespace Game::View
