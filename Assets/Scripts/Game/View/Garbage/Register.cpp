/*
 * Makes the garbage views and CleanActionInfo known to the engine's class registry in one call.
 */
#include "Game/View/Garbage/GarbageItemView.h"
#include "Game/View/Garbage/GarbageView.h"

namespace Game::View {

using Engine::Class;

void RegisterGarbage() {
    Class::Register<GarbageView, GarbageItemView, CleanActionInfo>();
}

} // namespace Game::View
