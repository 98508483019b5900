#include "Game/Data/Quests/QuestInfoFactory.h"
#include "Game/Data/Skins/SkinChestInfo.h"
#include "Game/Data/Skins/SkinRewardInfo.h"
#include "Game/Data/Skins/SkinsInfo.h"
#include "Game/Data/Skins/SkinsSlot.h"

namespace Game::Data {

using Engine::Class;

static std::shared_ptr<Core::IRewardInfo> CreateReward(const QuestArgs& args) {
    const std::string* const skin = args.Find("0");
    return skin ? std::make_shared<SkinRewardInfo>(*skin) : nullptr;
}

void RegisterSkins() {
    Class::Register<SkinsIds, RarityIds, SkinInfo, SkinsInfo, ChestsInfo, SkinChestInfo, ChestRewardInfo,
                    SkinRewardInfo>();
    QuestInfoFactory::RegisterReward("Skin", &CreateReward);
}

} // namespace Game::Data

template class Core::ScriptableEnum<Game::Data::SkinsIds, Game::Data::SkinId>;
template class Core::ScriptableEnum<Game::Data::RarityIds, Game::Data::RarityId>;
