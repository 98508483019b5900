#include "Game/View/Interactions/ActionInfo.h"

#include "Game/View/Interactions/ActionPath.h"
#include "Game/View/Interactions/IAction.h"
#include "engine/runtime/Format.h"
#include "engine/runtime/Scope.h"

namespace Game::View {

using Choice = std::optional<IAnimationResolver::Choice>;

namespace {

template <class Node>
void InjectTree(Node* node, Engine::Scope& scope) {
    if (!node)
        return;
    scope.Inject(*node);
    for (Node* const child : node->Children())
        InjectTree(child, scope);
}

Choice ClipWhile(bool isShown, Engine::AnimationClip* clip) {
    return isShown && clip ? Choice({clip, nullptr}) : std::nullopt;
}

} // namespace

float ActionInfo::Duration() const {
    const Engine::AnimationClip* const clip = actorAnimation ? actorAnimation : interactableAnimation;
    return clip ? clip->Length() : 1;
}

Choice ActionInfo::TryGetActor(IAction& action) const {
    if (actorAnimationResolver)
        return actorAnimationResolver->TryResolve(action);
    return ClipWhile(action.isActive, actorAnimation);
}

Choice ActionInfo::TryGetInteractable(IAction& action) const {
    if (interactableAnimationResolver)
        return interactableAnimationResolver->TryResolve(action);
    auto* const progressing = dynamic_cast<IActionWithProgress*>(&action);
    return ClipWhile(progressing && progressing->InProgress(), interactableAnimation);
}

void ActionInfo::Inject(Engine::Scope& scope) {
    scope.Inject(*this);
    InjectTree(interactableAnimationResolver.get(), scope);
    InjectTree(actorAnimationResolver.get(), scope);
    InjectTree(filter.get(), scope);
}

std::string ActionInfo::ToString() const {
    return Engine::Format("{0}@{1} for {2}", actorAnimationResolver ? actorAnimationResolver->ToString() : "none",
                          place ? place->Path() : "", filter ? filter->ToString() : "*");
}

void IActorFilter::Describe(Engine::Description<IActorFilter>&) {}
void IAnimationResolver::Describe(Engine::Description<IAnimationResolver>&) {}

void ActionInfo::Describe(Engine::Description<ActionInfo>& d) {
    d.Authored("place", &ActionInfo::place);
    d.Authored("path", &ActionInfo::path);
    d.Authored("interactableAnimation", &ActionInfo::interactableAnimation);
    d.Authored("actorAnimation", &ActionInfo::actorAnimation);
    d.Authored("interactableAnimationResolver", &ActionInfo::interactableAnimationResolver);
    d.Authored("actorAnimationResolver", &ActionInfo::actorAnimationResolver);
    d.Authored("filter", &ActionInfo::filter);
}

} // namespace Game::View
