/*
 * Keeps the animator in step with one action. SetActionCustom moves the listeners from the old
 * action to the new one. OnActionState, which runs then and at each change they report, asks the
 * derived class for a clip and writes the outcome to the animator. OnCreate has to come first,
 * since it fetches the animator and the mocks without which replacing a clip does nothing.
 */
#include "Game/View/Interactions/AnimatorControllerBase.h"

#include "engine/scene/Animator.h"

namespace Game::View {

using Korvane::Helpers::IReadOnlyReactive;

void AnimatorControllerBase::OnCreate() {
    animator = Object().Get<Engine::Animator>();
    mocks = *sceneMocks;
}

void AnimatorControllerBase::Replace(std::string_view mock, Engine::AnimationClip* by) {
    Replace(mock, &Replacement::usual, by);
}

void AnimatorControllerBase::Cover(std::string_view mock, Engine::AnimationClip* by) {
    Replace(mock, &Replacement::cover, by);
}

void AnimatorControllerBase::Replace(std::string_view mock, Engine::AnimationClip* Replacement::*part,
                                     Engine::AnimationClip* by) {
    const auto found = mocks.find(mock);
    if (!animator || found == mocks.end())
        return;
    Replacement& now = replaced[found->second];
    now.*part = by;
    // The cover wins while there is one: with a usual clip A and a cover B, B plays, and covering
    // with none brings A back. A usual clip set meanwhile is remembered and shows up then.
    animator->Replace(*found->second, now.cover ? now.cover : now.usual);
}

void AnimatorControllerBase::ForceActionAnimation(Engine::AnimationClip& clip) {
    // Only the animator learns of this clip. The stored choice stays as it was, and nobody is
    // told.
    Replace("Action", &clip);
    if (!animator)
        return;
    animator->Set("ActionSpeed", 1);
    animator->Set("Action", 1);
}

void AnimatorControllerBase::SetActionCustom(const std::shared_ptr<IAction>& action) {
    const auto progressOf = [](const auto& of) { return dynamic_cast<IActionWithProgress*>(of.get()); };
    // The listeners have to come off before lastAction is exchanged, or the old action would go on
    // triggering choices that are made for the new one.
    if (lastAction) {
        lastAction->isActive.OnChanged.RemoveListener(this, &AnimatorControllerBase::OnActionState);
        if (auto* const progress = progressOf(lastAction))
            progress->InProgress().OnChanged.RemoveListener(this, &AnimatorControllerBase::OnActionState);
    }
    lastAction = action;
    if (action) {
        action->isActive.OnChanged.AddListener(this, &AnimatorControllerBase::OnActionState);
        if (auto* const progress = progressOf(action))
            progress->InProgress().OnChanged.AddListener(this, &AnimatorControllerBase::OnActionState);
    }
    // Listeners hear only of later changes, so the present state is taken in by hand. With no
    // action this clears what was shown.
    OnActionState();
}

void AnimatorControllerBase::OnActionState() {
    const auto chosen = lastAction ? TryGetAnimation(*lastAction) : std::nullopt;
    const auto tell = [this](float isChosen) {
        if (animator && choice.clip)
            animator->Set(choice.clip->Name(), isChosen);
    };
    // Has to come before the new choice is stored, since it resets the number named after the old
    // clip. If the same clip is chosen again, its number ends at 1 all the same.
    tell(0);
    choice = chosen.value_or(IAnimationResolver::Choice());
    tell(1);
    if (choice.clip) {
        Replace("Action", choice.clip);
        // What plays once lasts as long as the action.
        const float duration = choice.clip->IsLooping() ? 0 : lastAction->Info().Duration();
        if (animator) {
            // A clip of 2 seconds in an action of 4 plays at speed 0.5, so that both end together.
            // Looping clips keep speed 1.
            animator->Set("ActionSpeed", duration > 0 ? choice.clip->Length() / duration : 1);
            animator->Set("ActionOffset", choice.clip->IsLooping() ? animator->Get("Offset") : 0);
        }
    }
    if (animator)
        animator->Set("Action", choice.clip ? 1 : 0);
    // Comes last, so that listeners find the new choice and the animator already set.
    OnActionAnimationChanged(choice.clip, choice.winner);
}

void AnimatorControllerBase::Describe(Engine::Description<AnimatorControllerBase>& d) {
    d.Bases<Component>();
    d.Injected(&AnimatorControllerBase::sceneMocks);
}

} // namespace Game::View
