// Tells the player how each brawl of the location ends.
#pragma once

#include "engine/scene/Component.h"

namespace Core {
class ModalsController;
}
namespace Game::Controller {
class BattlesController;
class IBattleController;
} // namespace Game::Controller

namespace Game::UI {

class BattlesUI final : public Engine::Component {
public:
    void ShowFinishBattle(Controller::IBattleController* battle);

    static void Describe(Engine::Description<BattlesUI>& d);

protected:
    void OnStart() override;

private:
    // Injected.
    Core::ModalsController* modals = nullptr;
    Controller::BattlesController* battles = nullptr;
};

} // namespace Game::UI
