/*
 * Switches two badges by what the quests controller reports. The first works out its state anew in
 * CheckQuests whenever a daily quest, a chest or the points change. The second follows a flag that
 * the controller keeps, and opening the modal resets that flag instead of the badge.
 */
#include "Game/UI/Quests/DailyQuestBadges.h"

#include "Core/Modals/ModalsController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Quests/QuestsController.h"
#include "Game/UI/Quests/DailyQuestsModal.h"
#include "packages/helpers/Events/ExtensionsEngineEvent.h"

#include <algorithm>

namespace Game::UI {

void DailyQuestCompletedBadge::OnStart() {
    Badge::OnStart();
    // The active quests go along with the event, so that those begun before the badge are watched
    // too.
    Korvane::Helpers::AddListener(quests->OnQuestActivated, this, &DailyQuestCompletedBadge::ListenQuest,
                                  quests->ActiveQuests());
    quests->OnQuestDeactivated.AddListener(this, &DailyQuestCompletedBadge::CheckQuests);
    quests->OnChestArchived.AddListener(this, &DailyQuestCompletedBadge::CheckQuests);
    // There may be no daily points; the other events still lead to a check.
    if (auto* const dailyPoints = quests->DailyPoints())
        dailyPoints->Watch(this, [this](double) { CheckQuests(); });
}

void DailyQuestCompletedBadge::ListenQuest(Controller::QuestController* quest) {
    // Other types are left out, since CheckQuests doesn't count them.
    if (quest->Info().Type() == Data::QuestType::Daily)
        quest->IsComplete().Watch(this, [this](bool) { CheckQuests(); });
}

void DailyQuestCompletedBadge::CheckQuests() {
    // A finished quest counts for as long as it is in the active list, so its deactivation has to
    // trigger a check as well.
    const auto isDone = [](Controller::QuestController* quest) {
        return quest->Info().Type() == Data::QuestType::Daily && quest->IsComplete();
    };
    const auto canOpen = [this](const auto& chest) { return quests->CanOpen(*chest); };
    SetMissed(std::ranges::any_of(quests->ActiveQuests(), isDone) ||
              std::ranges::any_of(quests->Info().Chests(), canOpen));
}

void DailyQuestsRefreshedBadge::OnStart() {
    Badge::OnStart();
    quests->DailyQuestsRefreshed().Watch(this, [this](bool areNew) { SetMissed(areNew); });
    // The badge isn't touched here: the reset changes the watched flag, and that calls SetMissed.
    modals->ListenShow<DailyQuestsModal>({this, [this] { quests->ResetDailyQuestsRefreshed(); }});
}

void DailyQuestCompletedBadge::Describe(Engine::Description<DailyQuestCompletedBadge>& d) {
    d.Bases<Badge>();
    d.Injected(&DailyQuestCompletedBadge::quests);
}
void DailyQuestsRefreshedBadge::Describe(Engine::Description<DailyQuestsRefreshedBadge>& d) {
    d.Bases<Badge>();
    d.Injected(&DailyQuestsRefreshedBadge::quests, &DailyQuestsRefreshedBadge::modals);
}

} // namespace Game::UI
