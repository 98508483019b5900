// Tells the player how a brawl of the location has ended, as soon as nobody else speaks and he has read about the last
// one. Of those that end meanwhile he hears only of the latest.
#pragma once

#include "engine/scene/References.h"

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
    void OnFrame() override;

private:
    bool IsReadingOutcome() const;

    Engine::Ref<BattleOutcomeModal> waiting; // for its turn
    // Injected.
    Core::ModalsController* modals = nullptr;
    Controller::BattlesController* battles = nullptr;
    Stage* stage = nullptr;
};

} // namespace Game::UI
