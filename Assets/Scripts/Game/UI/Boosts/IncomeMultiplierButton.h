// The HUD's way to more income: to films for it, or to the shop once there is a manager.
#pragma once

#include "engine/scene/Component.h"

namespace Core {
class ModalsController;
}
namespace Game::Controller {
class IncomeMultiplierController;
}

namespace Game::UI {

class IncomeMultiplierButton final : public Engine::Component {
public:
    static void Describe(Engine::Description<IncomeMultiplierButton>& d);

protected:
    void OnStart() override;

private:
    void Open();

    Core::ModalsController* modals = nullptr;
    Controller::IncomeMultiplierController* incomeMultiplier = nullptr;
};

} // namespace Game::UI
