#include "Game/UI/Battles/BattlesUI.h"

#include "Core/Modals/ModalsController.h"
#include "Game/Controller/Battles/BattlesController.h"
#include "Game/UI/Battles/BattleOutcomeModal.h"
#include "Game/UI/Modals/Stage.h"

#include <algorithm>

namespace Game::UI {

void BattlesUI::OnStart() {
    battles->OnBattleFinished.AddListener(this, &BattlesUI::ShowFinishBattle);
}

// The window is made at once, as the brawl is soon forgotten.
void BattlesUI::ShowFinishBattle(Controller::IBattleController* battle) {
    if (Object().IsDestroyed())
        return; // the player leaves, and those who fought with him
    if (waiting)
        waiting->Object().Destroy();
    waiting = modals->Show<BattleOutcomeModal>(battle);
    if (waiting)
        waiting->Object().SetActive(false);
}

// The film about the brawl may have shown it before its turn came.
void BattlesUI::OnFrame() {
    if (waiting && (waiting->Object().IsSwitchedOn() || (stage->IsFree() && !IsReadingOutcome())))
        std::exchange(waiting, nullptr)->Object().SetActive(true);
}

bool BattlesUI::IsReadingOutcome() const {
    return std::ranges::any_of(modals->Stack(), [](const Core::CanvasModal* window) {
        return bool(window->Object().Get<BattleOutcomeModal>());
    });
}

void BattlesUI::Describe(Engine::Description<BattlesUI>& d) {
    d.Bases<Component>();
    d.Injected(&BattlesUI::modals, &BattlesUI::battles, &BattlesUI::stage);
}

} // namespace Game::UI
