#include "Game/UI/Battles/BattlesUI.h"

#include "Core/Modals/ModalsController.h"
#include "Game/Controller/Battles/BattlesController.h"
#include "Game/UI/Battles/BattleOutcomeModal.h"

namespace Game::UI {

void BattlesUI::OnStart() {
    battles->OnBattleStarted.AddListener(this, &BattlesUI::ShowStartBattle);
    // Those that began while the player was elsewhere.
    for (auto* const battle : battles->NecessityBattles())
        ShowStartBattle(battle);
}

void BattlesUI::ShowStartBattle(Controller::IBattleController* battle) {
    if (auto* const groups = dynamic_cast<Controller::GroupsBattleController*>(battle))
        groups->Outcome().OnChanged.AddListener(this, [this, battle] { ShowFinishBattle(battle); });
}

void BattlesUI::ShowFinishBattle(Controller::IBattleController* battle) {
    modals->Show<BattleOutcomeModal>(battle);
}

void BattlesUI::Describe(Engine::Description<BattlesUI>& d) {
    d.Bases<Component>();
    d.Injected(&BattlesUI::modals);
    d.Injected(&BattlesUI::battles);
}

} // namespace Game::UI
