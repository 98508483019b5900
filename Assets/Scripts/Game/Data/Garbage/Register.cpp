/*
 * Makes GarbageInfo known to the engine's classes when RegisterGarbage is called.
 */
#include "Game/Data/Garbage/GarbageInfo.h"

namespace Game::Data {

using Engine::Class;

void RegisterGarbage() {
    Class::Register<GarbageInfo>();
}

} // namespace Game::Data
