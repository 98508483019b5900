/*
 * Registers the classes of the items and carts with the engine.
 */
#include "Game/Data/Items/CartsInfo.h"
#include "Game/Data/Items/ItemsInfo.h"

namespace Game::Data {

using Engine::Class;

void RegisterItems() {
    Class::Register<ItemsInfo, CartsInfo>();
}

} // namespace Game::Data
