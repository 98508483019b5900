#include "Game/UI/Quests/DailyQuestBadges.h"
#include "Game/UI/Quests/DailyQuestUI.h"
#include "Game/UI/Quests/DailyQuestsModal.h"
#include "Game/UI/Quests/DailyQuestsProgressUI.h"
#include "Game/UI/Quests/MainQuestUI.h"
#include "Game/UI/Quests/MainQuestsUI.h"
#include "Game/UI/Quests/OwedGemsUI.h"
#include "Game/UI/Quests/QuestArchiveModal.h"
#include "Game/UI/Quests/QuestChestModal.h"
#include "Game/UI/Quests/QuestChestUI.h"

namespace Game::UI {

using Engine::Class;

void RegisterIndicators();

void RegisterQuests() {
    Class::Register<MainQuestsUI, MainQuestUI, QuestArchiveModal>();
    Class::Register<DailyQuestsModal, DailyQuestUI, DailyQuestsProgressUI, DailyQuestsTimerUI, DailyQuestCompletedBadge,
                    DailyQuestsRefreshedBadge, OwedGemsUI>();
    Class::Register<QuestChestUI, QuestChestModal>();
    RegisterIndicators();
}

} // namespace Game::UI
