/*
 * Registers the description of the royal muster with the engine.
 */
#include "Game/Data/Muster/RoyalMusterInfo.h"

namespace Game::Data {

using Engine::Class;

void RegisterMuster() {
    Class::Register<RoyalMusterInfo>();
}

} // namespace Game::Data
