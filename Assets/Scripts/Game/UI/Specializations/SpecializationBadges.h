// The badges on the button of a room's specialization: one while nothing is chosen, one while the player can improve
// what he has chosen.
#pragma once

#include "Game/UI/Controls/Badge.h"

namespace Game::Controller {
class IParam;
class ModuleController;
} // namespace Game::Controller
namespace Game::View {
class ModuleSpecializations;
}

namespace Game::UI {

class NoModuleSpecializationBadge final : public Badge {
public:
    static void Describe(Engine::Description<NoModuleSpecializationBadge>& d);

protected:
    void OnStart() override;

private:
    View::ModuleSpecializations* specializations = nullptr; // injected
};

class CanUpgradeSpecializationBadge final : public Badge {
public:
    static void Describe(Engine::Description<CanUpgradeSpecializationBadge>& d);

protected:
    void OnStart() override;

private:
    void FollowChosen();
    void Check();

    View::ModuleSpecializations* specializations = nullptr; // injected
    Controller::ModuleController* followed = nullptr;       // the chosen one; may be none
    std::vector<Controller::IParam*> gradingParams;         // what its next level is paid from
};

} // namespace Game::UI
