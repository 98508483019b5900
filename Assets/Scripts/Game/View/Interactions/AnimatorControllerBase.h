// Lets the animator on its object show what is being done: it follows one action at a time and plays the clip that goes
// with it. The controller asset names the clip "Action" where that one goes, and these numbers of the animator:
// "Action", 1 while such a clip plays, "ActionSpeed" and "ActionOffset", which is "Offset" for what goes on and on and
// 0 for what has a beginning. The number that is called like the clip is 1 then too, so that something else can go
// before it: who is to sleep lies down first.
#pragma once

#include "Game/View/Interactions/ActionInfo.h"
#include "Game/View/Interactions/IAction.h"
#include "Game/View/Locations/LocationViewScope.h"

namespace Engine {
class Animator;
}

namespace Game::View {

class IActionWithProgress;

class AnimatorControllerBase : public Engine::Component {
public:
    // What was chosen for the action; none while it has no clip.
    Engine::AnimationClip* AnimationClip() const { return choice.clip; }
    const IAnimationResolver* ActionResolver() const { return choice.winner; }
    // Told after every choice, also when nothing was chosen.
    Engine::Event<Engine::AnimationClip*, const IAnimationResolver*> OnActionAnimationChanged;
    // None when nothing is being done.
    IAction* LastAction() const { return lastAction.get(); }

    // Plays a clip whatever is being done, until something else begins.
    void ForceActionAnimation(Engine::AnimationClip& clip);
    // Plays it wherever the controller asset has that name. None puts the asset's own back.
    void Replace(std::string_view mock, Engine::AnimationClip* by);
    // The same for a while, over whatever else plays there. None lets that be seen again.
    void Cover(std::string_view mock, Engine::AnimationClip* by);

    static void Describe(Engine::Description<AnimatorControllerBase>& d);

protected:
    void OnCreate() override;

    virtual std::optional<IAnimationResolver::Choice> TryGetAnimation(IAction& action) const = 0;
    // From now on it shows that action; none: nobody does anything.
    void SetActionCustom(const std::shared_ptr<IAction>& action);
    // None on an object that doesn't move.
    Engine::Animator* Animator() const { return animator; }

private:
    struct Replacement {
        Engine::AnimationClip *usual = nullptr, *cover = nullptr;
    };

    void Replace(std::string_view mock, Engine::AnimationClip* Replacement::*part, Engine::AnimationClip* by);
    void OnActionState();

    const AnimationMocks* sceneMocks = nullptr; // injected
    AnimationMocks mocks;                       // the same; what is being done ends after the scene's scope
    std::map<const Engine::AnimationClip*, Replacement> replaced;
    Engine::Animator* animator = nullptr;
    std::shared_ptr<IAction> lastAction;
    IAnimationResolver::Choice choice;
};

} // namespace Game::View
