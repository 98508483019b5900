/*
 * Registers the id enumerations with the engine and compiles their ScriptableEnum templates. The
 * headers declare these instantiations extern, so whoever includes them relies on the definitions
 * here instead of compiling a copy. A new enumeration declared that way needs a definition as
 * well, or linking fails where the template's code is used.
 */
#include "Game/Data/Ids/CartId.h"
#include "Game/Data/Ids/Ids.h"
#include "Game/Data/Ids/SpecializationId.h"
#include "Game/Data/Ids/UnitsGroup.h"

namespace Game::Data {

using Engine::Class;

void RegisterIds() {
    Class::Register<UnitIds, ModuleIds, ParamIds, ParamsContainerIds, LocationIds, ItemIds, CartIds, JobIds, IntentIds,
                    ChestsIds, UnitSkinIds, UnitsGroups, SpecializationIds>();
}

} // namespace Game::Data

// These stand outside Game::Data because an explicit instantiation must be in a namespace that
// encloses the template's own, which is Core.
template class Core::ScriptableEnum<Game::Data::UnitIds, Game::Data::UnitId>;
template class Core::ScriptableEnum<Game::Data::ModuleIds, Game::Data::ModuleId>;
template class Core::ScriptableEnum<Game::Data::ParamIds, Game::Data::ParamId>;
template class Core::ScriptableEnum<Game::Data::ParamsContainerIds, Game::Data::ParamsContainerId>;
template class Core::ScriptableEnum<Game::Data::LocationIds, Game::Data::LocationId>;
template class Core::ScriptableEnum<Game::Data::ItemIds, Game::Data::ItemId>;
template class Core::ScriptableEnum<Game::Data::CartIds, Game::Data::CartId>;
template class Core::ScriptableEnum<Game::Data::JobIds, Game::Data::JobId>;
template class Core::ScriptableEnum<Game::Data::IntentIds, Game::Data::IntentId>;
template class Core::ScriptableEnum<Game::Data::ChestsIds, Game::Data::ChestId>;
template class Core::ScriptableEnum<Game::Data::UnitSkinIds, Game::Data::UnitSkinId>;
template class Core::ScriptableEnum<Game::Data::SpecializationIds, Game::Data::SpecializationId>;
template class Core::ScriptableEnum<Game::Data::UnitsGroups, Game::Data::UnitsGroup>;
