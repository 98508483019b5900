// The HUD's way to a reward that can't be collected yet, because the absence isn't verified. Others open by themselves.
#pragma once

#include "engine/scene/Component.h"

namespace Core {
class ModalsController;
}
namespace Game::Controller {
class BankController;
struct BankReward;
} // namespace Game::Controller

namespace Game::UI {

class BankButton : public Engine::Component {
public:
    static void Describe(Engine::Description<BankButton>& d);

protected:
    void OnStart() override;

private:
    void SetReward(const Controller::BankReward& reward);

    Controller::BankController* bank = nullptr;
    Core::ModalsController* modals = nullptr;
};

} // namespace Game::UI
