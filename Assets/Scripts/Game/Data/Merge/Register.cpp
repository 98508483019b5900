/*
 * Makes the merge types known to the engine's class registry and gives the quest factory the
 * function that creates a MergeEntityInfo.
 */
#include "Game/Data/Merge/MergeInfo.h"
#include "Game/Data/Merge/MergeSlot.h"

namespace Game::Data {

void RegisterMerge() {
    Engine::Class::Register<MergableIds, MergeInfo, MergeEntityInfo, MergeSlot, MergableState>();
    QuestInfoFactory::RegisterEntity(MergeEntityInfo::Key, &MergeEntityInfo::Create);
}

} // namespace Game::Data

// Explicit instantiation emits this template's members here, so that other translation units can
// link against them.
template class Core::ScriptableEnum<Game::Data::MergableIds, Game::Data::MergableId>;
