// Tells the player how each brawl of the location ends, as soon as nobody else speaks.
#pragma once

#include "engine/runtime/Task.h"
#include "engine/scene/Component.h"

namespace Core {
class ModalsController;
}
namespace Game::Controller {
class BattlesController;
class IBattleController;
} // namespace Game::Controller

namespace Game::UI {

class BattleOutcomeModal;
class Stage;

class BattlesUI final : public Engine::Component {
public:
    void ShowFinishBattle(Controller::IBattleController* battle);

    static void Describe(Engine::Description<BattlesUI>& d);

protected:
    void OnStart() override;

private:
    Engine::Task<> ShowInTurnAsync(Engine::Ref<BattleOutcomeModal> outcome) const;

    // Injected.
    Core::ModalsController* modals = nullptr;
    Controller::BattlesController* battles = nullptr;
    Stage* stage = nullptr;
};

} // namespace Game::UI
