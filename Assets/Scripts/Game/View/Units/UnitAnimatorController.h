// Lets a unit be seen doing what it does: besides its action it shows how fast it goes ("Speed", in metres a second)
// and, while "Item" is 1, what it carries. "Turn" is 1 while it turns on the spot, or gets onto a bed: feet are lifted
// then, and what it does there begins afterwards. "Chase" is its speed while it fights: who goes after an enemy walks.
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "Game/View/Interactions/AnimatorControllerBase.h"
#include "engine/scene/Animator.h"

namespace Engine {
class NavAgent;
}
namespace Game::Controller {
class LocationController;
}
namespace Game::Data {
class ItemsInfo;
}

namespace Game::View {

class UnitAnimatorController final : public AnimatorControllerBase {
public:
    // None when it carries nothing that is to be seen.
    Engine::Event<Engine::AnimationClip*> OnItemAnimationChanged;

    static void Describe(Engine::Description<UnitAnimatorController>& d);

protected:
    void OnCreate() override;
    void OnFrame() override;
    std::optional<IAnimationResolver::Choice> TryGetAnimation(IAction& action) const override {
        return action.Info().TryGetActor(action);
    }

private:
    void BeginWithATurn(const Engine::AnimationClip* clip);
    bool MovesOnTheSpot(float seconds);
    // What has no clip of its own changes nothing.
    void SetItemCustom(Data::ItemId* item);

    Controller::LocationController* location = nullptr; // injected
    Data::ItemsInfo* itemsInfo = nullptr;               // injected
    Engine::NavAgent* agent = nullptr;
    Engine::Animator::Number speed, chase, turn; // of its animator
    const IAction* begun = nullptr;              // the last one that was shown
    Engine::Vector3 lastPosition, lastForward;
};

} // namespace Game::View
