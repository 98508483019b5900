#include "Game/View/Analytics/QuestsAnalytics.h"

#include "Core/Analytics/IAnalyticsController.h"
#include "Game/Controller/Quests/QuestController.h"
#include "Game/Controller/Quests/QuestsController.h"
#include "Game/Data/Quests/QuestsInfo.h"

namespace Game::View {

void QuestsAnalytics::OnStart() {
    quests->OnQuestArchived.AddListener(this, [this](const Controller::QuestController* quest) {
        if (quest->Info().Type() == Data::QuestType::Daily)
            analytics->Inc("player_daily_quest_completed");
    });
    quests->OnChestArchived.AddListener(this, [this](const Data::QuestChestInfo* chest) {
        const std::string& name = chest->id->Name();
        analytics->Inc("player_daily_reward_claimed_" + name.substr(name.rfind('_') + 1));
    });
}

void QuestsAnalytics::Describe(Engine::Description<QuestsAnalytics>& d) {
    d.Bases<Component>();
    d.Injected(&QuestsAnalytics::analytics, &QuestsAnalytics::quests);
}

} // namespace Game::View
