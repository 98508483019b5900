/*
 * Keeps the name of the arena's mode for the save and reports whether setting it changed anything.
 */
#include "Game/Data/Arena/ArenaRecord.h"

#include "engine/runtime/Class.h"

namespace Game::Data {

bool ArenaRecord::TrySaveMode(const std::string& mode) {
    // Compared before Set, after which both would be equal.
    const bool isNew = mode != modeName.Value();
    modeName.Set(mode);
    return isNew;
}

void ArenaRecord::Describe(Engine::Description<ArenaRecord>& d) {
    d.Saved("modeName", &ArenaRecord::modeName);
}

} // namespace Game::Data
