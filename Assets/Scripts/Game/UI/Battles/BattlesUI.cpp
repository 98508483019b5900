#include "Game/UI/Battles/BattlesUI.h"

#include "Core/Modals/ModalsController.h"
#include "Game/Controller/Battles/BattlesController.h"
#include "Game/UI/Battles/BattleOutcomeModal.h"

namespace Game::UI {

void BattlesUI::OnStart() {
    battles->OnBattleFinished.AddListener(this, &BattlesUI::ShowFinishBattle);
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
