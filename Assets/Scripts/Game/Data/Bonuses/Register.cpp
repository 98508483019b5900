#include "Game/Data/Bonuses/Bonus.h"

namespace Game::Data {

using Engine::Class;

void RegisterBonuses() {
    Class::Register<Bonuses>();
}

} // namespace Game::Data
