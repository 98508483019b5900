#include "Game/Data/Quests/EntityInfos.h"
#include "Game/Data/Quests/ParamGoalInfo.h"
#include "Game/Data/Quests/QuestsInfo.h"

namespace Game::Data {

template <class... TEntities>
static void RegisterEntities() {
    Engine::Class::Register<TEntities...>();
    (QuestInfoFactory::RegisterEntity(TEntities::Key, &TEntities::Create), ...);
}

void RegisterQuestRewards(); // QuestRewards.cpp

void RegisterQuests() {
    Engine::Class::Register<QuestsInfo, ParamGoalInfo>();
    RegisterEntities<AdsEntityInfo, CurrencyEntityInfo, LoginEntityInfo, ModuleEntityInfo, ModuleEntityResearchInfo,
                     TalentsEntityInfo, UnitsEntityInfo>();
    QuestInfoFactory::RegisterGoal(&ParamGoalInfo::Create);
    RegisterQuestRewards();
}

} // namespace Game::Data
