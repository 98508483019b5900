/*
 * Registers the arena's mode ids and its info asset with the class registry.
 */
#include "Game/Data/Arena/FightingArenaInfo.h"

namespace Game::Data {

using Engine::Class;

void RegisterArena() {
    Class::Register<ArenaModeIds, FightingArenaInfo>();
}

} // namespace Game::Data
