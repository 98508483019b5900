// Shows over a unit's head which trait makes it behave as it does, and how its traits change.
#pragma once

#include "Game/UI/Units/CauseOverlay.h"

#include <vector>

namespace Game::Controller {
class ProfileController;
class ProfilesController;
} // namespace Game::Controller
namespace Game::Data {
class ProfileId;
class ProfilesInfo;
class TraitId;
} // namespace Game::Data

namespace Game::UI {

class TraitOverlay final : public CauseOverlay {
public:
    // "traits": a sign for each, [{"trait": "Quiet", "sign": "Units/Trait"}]; "changes": what is shown when a character
    // gets other traits, [{"profile": "Gambler", "sign": "Units/Reel"}].
    static void Describe(Engine::Description<TraitOverlay>& d);

protected:
    void OnStart() override;
    const Engine::Template* FindSign(const View::IAnimationResolver* cause, Engine::Scope& scope) const override;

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

    void ShowChange();

    std::vector<TraitSign> traits;
    std::vector<ChangeSign> changes;
    // Injected.
    Controller::ProfilesController* profiles = nullptr;
    const Data::ProfilesInfo* profilesInfo = nullptr;

    Engine::Ref<Controller::ProfileController> profile;
};

} // namespace Game::UI
