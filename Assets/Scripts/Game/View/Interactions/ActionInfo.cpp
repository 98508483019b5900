/*
 * Readies an activity for use and answers which clips go with it. Inject first turns the short
 * clip fields into resolvers, then hands the scope to the activity, its two resolver trees and its
 * filter tree. The parent links that IsCaused climbs are set on that same walk. After that, the
 * TryGet methods only pass the action on to the root of the matching tree.
 */
#include "Game/View/Interactions/ActionInfo.h"

#include "Game/View/Interactions/ActionPath.h"
#include "Game/View/Interactions/AnimationResolvers.h"
#include "Game/View/Interactions/IAction.h"
#include "engine/runtime/Format.h"
#include "engine/runtime/Scope.h"

namespace Game::View {

using Choice = std::optional<IAnimationResolver::Choice>;

namespace {

// Children may be null, since ActorNot and ActorFilters pass on their empty entries as they are;
// the check at the top covers those as well as an activity without a filter.
void InjectTree(IActorFilter* filter, Engine::Scope& scope) {
    if (!filter)
        return;
    scope.Inject(*filter);
    for (IActorFilter* const child : filter->Children())
        InjectTree(child, scope);
}

Choice Ask(const std::shared_ptr<IAnimationResolver>& resolver, IAction& action) {
    return resolver ? resolver->TryResolve(action) : std::nullopt;
}

} // namespace

void IAnimationResolver::Inject(Engine::Scope& scope) {
    scope.Inject(*this);
    for (IAnimationResolver* const child : Children())
        if (child) {
            // Set before the child is injected, so that the chain up to the root is whole by the
            // time the child and those below it are filled. Nobody sets it for the root, which
            // keeps null.
            child->parent = this;
            child->Inject(scope);
        }
}

float ActionInfo::Duration() const {
    // The actor's clip goes before the interactable's: with 3 seconds for the actor and 5 for the
    // interactable the result is 3. Resolvers aren't looked at, so an activity that has only those
    // lasts 1 second.
    const Engine::AnimationClip* const clip = actorAnimation ? actorAnimation : interactableAnimation;
    return clip ? clip->Length() : 1;
}

Choice ActionInfo::TryGetActor(IAction& action) const {
    return Ask(actorAnimationResolver, action);
}

Choice ActionInfo::TryGetInteractable(IAction& action) const {
    return Ask(interactableAnimationResolver, action);
}

void ActionInfo::Inject(Engine::Scope& scope) {
    // A resolver that is already there wins over the short form. Both have to be made before the
    // injection below, or they would get neither the scope nor their parent links.
    if (interactableAnimation && !interactableAnimationResolver)
        interactableAnimationResolver = Engine::Make<ProgressingAnimationResolver>(interactableAnimation);
    if (actorAnimation && !actorAnimationResolver)
        actorAnimationResolver = Engine::Make<ActiveAnimationResolver>(actorAnimation);
    scope.Inject(*this);
    if (interactableAnimationResolver)
        interactableAnimationResolver->Inject(scope);
    if (actorAnimationResolver)
        actorAnimationResolver->Inject(scope);
    InjectTree(filter.get(), scope);
}

std::string ActionInfo::ToString() const {
    return Engine::Format("{0}@{1} for {2}", actorAnimationResolver ? actorAnimationResolver->ToString() : "none",
                          place ? place->Path() : "", filter ? filter->ToString() : "*");
}

void IActorFilter::Describe(Engine::Description<IActorFilter>&) {}
void IAnimationResolver::Describe(Engine::Description<IAnimationResolver>&) {}

void ActionInfo::Describe(Engine::Description<ActionInfo>& d) {
    d.Authored<&ActionInfo::place, &ActionInfo::path, &ActionInfo::interactableAnimation, &ActionInfo::actorAnimation,
               &ActionInfo::interactableAnimationResolver, &ActionInfo::actorAnimationResolver, &ActionInfo::filter>();
}

} // namespace Game::View
