#include "Game/View/Battles/Door.h"
#include "Game/View/Battles/Fightable.h"
#include "Game/View/Battles/Isolator.h"

namespace Game::View {

using Engine::Class;

void RegisterBattles() {
    Class::Register<Door, IsolationDoor, Fightable, FightInfo, Isolator>();
}

} // namespace Game::View
