/*
 * Registers both column resolvers and the ModulesInfo that uses them with the engine.
 */
#include "Game/Data/Modules/ModulesInfo.h"
#include "Game/Data/Modules/ParamResolvers.h"

namespace Game::Data {

using Engine::Class;

void RegisterModules() {
    Class::Register<ByNameResolver, ByContextResolver, ModulesInfo>();
}

} // namespace Game::Data
