#include "Game/Data/Skins/SkinChestInfo.h"
#include "Game/Data/Skins/SkinRewardInfo.h"
#include "Game/Data/Skins/SkinsInfo.h"
#include "Game/Data/Skins/SkinsSlot.h"

namespace Game::Data {

using Engine::Class;

void RegisterSkins() {
    Class::Register<SkinsIds, RarityIds, SkinInfo, SkinsInfo, ChestsInfo, SkinChestInfo, ChestRewardInfo,
                    SkinRewardInfo>();
}

} // namespace Game::Data

template class Core::ScriptableEnum<Game::Data::SkinsIds, Game::Data::SkinId>;
template class Core::ScriptableEnum<Game::Data::RarityIds, Game::Data::RarityId>;
