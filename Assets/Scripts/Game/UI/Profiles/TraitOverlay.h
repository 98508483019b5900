// Shows over a unit's head which trait makes it behave as it does, and how its traits change.
#pragma once

#include "Game/UI/Units/PassingSign.h"
#include "engine/scene/Template.h"

#include <vector>

namespace Engine {
class AnimationClip;
}
namespace Game::Controller {
class ProfileController;
class ProfilesController;
} // namespace Game::Controller
namespace Game::Data {
class ProfileId;
class ProfilesInfo;
class TraitId;
} // namespace Game::Data
namespace Game::View {
class IAnimationResolver;
class UnitView;
} // namespace Game::View

namespace Game::UI {

class TraitOverlay final : public Engine::Component {
public:
    // Stands beside the unit's UnitOverlay. "traits": a sign for each, [{"trait": "Quiet", "sign": "Units/Trait"}];
    // "changes": what is shown when a character gets other traits, [{"profile": "Gambler", "sign": "Units/Reel"}].
    static void Describe(Engine::Description<TraitOverlay>& d);

protected:
    void OnStart() override;

private:
    struct TraitSign {
        Data::TraitId* trait = nullptr;
        Engine::Template sign;
        static void Describe(Engine::Description<TraitSign>& d);
    };
    struct ChangeSign {
        Data::ProfileId* profile = nullptr;
        Engine::Template sign;
        static void Describe(Engine::Description<ChangeSign>& d);
    };

    void UpdateAnimation(Engine::AnimationClip* clip, const View::IAnimationResolver* resolver);
    void ShowChange();

    std::vector<TraitSign> traits;
    std::vector<ChangeSign> changes;
    // Injected.
    Engine::Scope* container = nullptr;
    Engine::Ref<View::UnitView> unitView;
    Controller::ProfilesController* profiles = nullptr;
    const Data::ProfilesInfo* profilesInfo = nullptr;

    UnitOverlay* unitOverlay = nullptr;
    Engine::Ref<Controller::ProfileController> profile;
    PassingSign shown;
};

} // namespace Game::UI
