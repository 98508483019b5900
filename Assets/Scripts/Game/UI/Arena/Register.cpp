#include "Game/UI/Arena/ArenaButton.h"
#include "Game/UI/Arena/FightingArenaModal.h"

namespace Game::UI {

using Engine::Class;

void RegisterArena() {
    Class::Register<ArenaButton, FightingArenaModal>();
}

} // namespace Game::UI
