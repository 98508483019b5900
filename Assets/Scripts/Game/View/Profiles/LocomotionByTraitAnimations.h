// Lets units stand, walk and run as their traits make them. Stands beside the unit's animator controller.
//
//     "LocomotionByTraitAnimations": {"traitedAnimations": [{"trait": "Sways", "idle": "idle_sailor", "walk":
//     "walk_sailor"}]}
#pragma once

#include "Game/Data/Profiles/ProfileIds.h"
#include "engine/scene/AnimationClip.h"
#include "engine/scene/Component.h"

namespace Game::Controller {
class ITraitController;
class ProfilesController;
class UnitController;
class UnitsController;
} // namespace Game::Controller

namespace Game::View {

class AnimatorControllerBase;

class LocomotionByTraitAnimations final : public Engine::Component {
public:
    static void Describe(Engine::Description<LocomotionByTraitAnimations>& d);

protected:
    void OnStart() override;

private:
    struct TraitAnimations {
        Data::TraitId* trait = nullptr;
        Engine::AnimationClip *idle = nullptr, *walk = nullptr, *run = nullptr;
        static void Describe(Engine::Description<TraitAnimations>& d);
    };

    // The last trait that has a clip for a gait decides.
    void SetTraits(const std::vector<std::shared_ptr<Controller::ITraitController>>& traits);
    void UnsetAnimations();

    std::vector<TraitAnimations> traitedAnimations;
    Controller::UnitsController* units = nullptr;       // injected
    Controller::ProfilesController* profiles = nullptr; // injected
    AnimatorControllerBase* animator = nullptr;
};

} // namespace Game::View
