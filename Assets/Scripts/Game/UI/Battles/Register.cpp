#include "Game/UI/Battles/BattleOutcomeModal.h"
#include "Game/UI/Battles/BattlesUI.h"
#include "Game/UI/Battles/Puff.h"

namespace Game::UI {

using Engine::Class;

void RegisterBattles() {
    Class::Register<BattleOutcomeModal, BattlesUI, Puff>();
}

} // namespace Game::UI
