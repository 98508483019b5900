#include "Game/UI/Battles/BattlesUI.h"

#include "Core/Modals/ModalsController.h"
#include "Game/Controller/Battles/BattlesController.h"
#include "Game/UI/Battles/BattleOutcomeModal.h"
#include "Game/UI/Modals/Stage.h"
#include "engine/runtime/FrameLoop.h"

namespace Game::UI {

void BattlesUI::OnStart() {
    battles->OnBattleFinished.AddListener(this, &BattlesUI::ShowFinishBattle);
}

void BattlesUI::ShowFinishBattle(Controller::IBattleController* battle) {
    if (Object().IsDestroyed())
        return; // the player leaves, and those who fought with him
    if (auto* const outcome = modals->Show<BattleOutcomeModal>(battle))
        ShowInTurnAsync(outcome).Forget();
}

// The window is made at once, as the brawl is soon forgotten. The film about it may show it before its turn comes.
Engine::Task<> BattlesUI::ShowInTurnAsync(Engine::Ref<BattleOutcomeModal> outcome) const {
    outcome->Object().SetActive(false);
    co_await Engine::Until([&] { return !outcome || outcome->Object().IsSwitchedOn() || stage->IsFree(); });
    if (outcome)
        outcome->Object().SetActive(true);
}

void BattlesUI::Describe(Engine::Description<BattlesUI>& d) {
    d.Bases<Component>();
    d.Injected(&BattlesUI::modals, &BattlesUI::battles, &BattlesUI::stage);
}

} // namespace Game::UI
