/*
 * Registers the decoration classes with the engine and holds the code of their enum templates.
 */
#include "Game/Data/Decorations/DecorationsInfo.h"

namespace Game::Data {

using Engine::Class;

void RegisterDecorations() {
    Class::Register<DecorIds, DecorationCollections, DecorationsGroup, DecorationsInfo>();
}

} // namespace Game::Data

// The headers declare these instances extern, so without them here their users wouldn't link.
template class Core::ScriptableEnum<Game::Data::DecorIds, Game::Data::DecorId>;
template class Core::ScriptableEnum<Game::Data::DecorationCollections, Game::Data::DecorationCollection>;
template class Core::ScriptableEnum<Game::Data::DecorationsGroup, Game::Data::DecorationGroup>;
