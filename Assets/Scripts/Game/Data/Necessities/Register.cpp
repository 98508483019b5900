#include "Game/Data/Necessities/NecessitiesInfo.h"

namespace Game::Data {

using Engine::Class;

void RegisterNecessities() {
    Class::Register<NecessitiesInfo>();
}

} // namespace Game::Data
