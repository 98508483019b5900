/*
 * Ties the garbage count to its name in the save, separate from the field's name.
 */
#include "Game/Data/Garbage/GarbageRecord.h"

#include "engine/runtime/Class.h"

namespace Game::Data {

void GarbageRecord::Describe(Engine::Description<GarbageRecord>& d) {
    d.Saved("GarbageCount", &GarbageRecord::garbageCount);
}

} // namespace Game::Data
