#include "Core/Extensions/To.h"
#include "Core/Rewards/MoneyReward.h"
#include "Game/Data/Merge/MergeInfo.h"
#include "Game/Data/Merge/MergeSlot.h"
#include "Game/Data/Params/MoneyParam.h"

namespace Game::Data {

static std::shared_ptr<Core::IRewardInfo> CreateMergeReward(const QuestArgs& args) {
    const std::string* const text = args.Find("0");
    const auto amount = text ? Core::To::Double(*text) : std::nullopt;
    if (!amount || *amount < 0)
        return nullptr;
    return std::make_shared<Core::MoneyRewardInfo>(std::make_shared<MoneyParam>(ParamIds::Merge(), *amount));
}

void RegisterMerge() {
    Engine::Class::Register<MergableIds, MergeInfo, MergeEntityInfo, MergeSlot, MergableState>();
    QuestInfoFactory::RegisterEntity(MergeEntityInfo::Key, &MergeEntityInfo::Create);
    QuestInfoFactory::RegisterReward("Merge", &CreateMergeReward);
}

} // namespace Game::Data

template class Core::ScriptableEnum<Game::Data::MergableIds, Game::Data::MergableId>;
