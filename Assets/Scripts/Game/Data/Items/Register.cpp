#include "Game/Data/Items/ItemsInfo.h"

namespace Game::Data {

using Engine::Class;

void RegisterItems() {
    Class::Register<ItemsInfo>();
}

} // namespace Game::Data
