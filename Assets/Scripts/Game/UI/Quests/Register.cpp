#include "Game/UI/Quests/MainQuestUI.h"
#include "Game/UI/Quests/MainQuestsUI.h"
#include "Game/UI/Quests/QuestArchiveModal.h"

namespace Game::UI {

using Engine::Class;

void RegisterIndicators();

void RegisterQuests() {
    Class::Register<MainQuestsUI, MainQuestUI, QuestArchiveModal>();
    RegisterIndicators();
}

} // namespace Game::UI
