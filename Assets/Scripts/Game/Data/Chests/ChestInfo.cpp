/*
 * Lists the fields of chests that are authored in assets, so that both classes can be filled from
 * them.
 */
#include "Game/Data/Chests/ChestInfo.h"

namespace Game::Data {

void BaseChestInfo::Describe(Engine::Description<BaseChestInfo>& d) {
    d.Authored<&BaseChestInfo::id, &BaseChestInfo::closed, &BaseChestInfo::opened, &BaseChestInfo::price,
               &BaseChestInfo::rewardsInfo>();
}

void ChestsInfo::Describe(Engine::Description<ChestsInfo>& d) {
    d.Bases<Engine::Asset>();
    d.Authored<&ChestsInfo::chestsInfos>();
}

} // namespace Game::Data
