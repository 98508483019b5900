#include "Game/View/Analytics/MergeAnalytics.h"

#include "Core/Analytics/IAnalyticsController.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Merge/MergeController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Params/IParamsContainer.h"

#include <cmath>

namespace Game::View {

void MergeAnalytics::OnStart() {
    merge->OnMerged.AddListener(this, [this] { analytics->Inc("player_items_merged"); });
    merge->OnQuestFinished.AddListener(this, [this] { analytics->Inc("player_merge_quests_completed"); });
    auto* const money = location->Params().TryGetParam(Data::ParamIds::Merge());
    if (!money)
        return;
    before = *money;
    money->OnChanged.AddListener(this, [this](double now) {
        const double gain = now - std::exchange(before, now);
        analytics->Add(gain >= 0 ? "player_merge_currency_earned" : "player_merge_currency_spent", std::abs(gain));
    });
}

void MergeAnalytics::Describe(Engine::Description<MergeAnalytics>& d) {
    d.Bases<Component>();
    d.Injected(&MergeAnalytics::analytics, &MergeAnalytics::merge, &MergeAnalytics::location);
}

} // namespace Game::View
