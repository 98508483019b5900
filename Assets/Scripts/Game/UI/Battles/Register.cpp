#include "Game/UI/Battles/BattleOutcomeModal.h"
#include "Game/UI/Battles/BattlesUI.h"
#include "Game/UI/Battles/CirclingStars.h"
#include "Game/UI/Battles/IsolatorOverlay.h"
#include "Game/UI/Battles/Puff.h"
#include "Game/UI/Battles/QuarterModal.h"

namespace Game::UI {

using Engine::Class;

void RegisterBattles() {
    Class::Register<BattleOutcomeModal, BattlesUI, CirclingStars, IsolatorOverlay, Puff, QuarterModal>();
}

} // namespace Game::UI
