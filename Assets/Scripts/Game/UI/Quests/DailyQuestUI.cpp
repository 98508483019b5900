#include "Game/UI/Quests/DailyQuestUI.h"

#include "Core/Rewards/MoneyReward.h"
#include "Game/Controller/Quests/QuestsController.h"
#include "Game/Data/Params/MoneyParam.h"
#include "Game/UI/Quests/QuestTexts.h"
#include "Game/UI/Rewards/RewardUIEffects.h"
#include "engine/canvas/Fill.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/Selectable.h"
#include "engine/canvas/Text.h"
#include "engine/runtime/Numbers.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

void DailyQuestUI::OnStart() {
    icon->SetName(quest->Info().Icon());
    ShowReward();
    rewardButton->OnClick.AddListener(this, &DailyQuestUI::Reward);
    quest->Progress().Watch(this, &DailyQuestUI::UpdateProgress);
    quest->IsComplete().Watch(this, [this](bool isComplete) { rewardButton->SetInteractable(isComplete); });
}

// The points of the day stand apart from what the player can spend.
void DailyQuestUI::ShowReward() {
    std::string summary;
    for (const auto& part : Core::Enumerate(quest->Info().RewardInfo())) {
        const auto* const money = dynamic_cast<const Core::MoneyRewardInfo*>(part.get());
        const auto* const param = money ? dynamic_cast<const Data::MoneyParam*>(money->Money().get()) : nullptr;
        if (param && param->id == quests->Info().DailyPointsParamId())
            pointsLabel->SetText(Engine::FormatNumber(param->Amount(), "N0"));
        else
            summary += (summary.empty() ? "" : " ") + part->GetSummary();
    }
    rewardLabel->SetText(summary);
}

void DailyQuestUI::UpdateProgress(float value) {
    progress->SetAmount(value);
    progressLabel->SetText(ProgressOf(*quest));
    ShowTitle(*title, *quest);
}

void DailyQuestUI::Reward() {
    const std::shared_ptr<Controller::QuestController> collected = quest;
    collected->Reward().Deliver();
    effects->Spawn(&collected->Reward());
    quests->Archive(*collected);
}

void DailyQuestUI::Describe(Engine::Description<DailyQuestUI>& d) {
    d.Bases<Component>();
    d.Authored<&DailyQuestUI::title, &DailyQuestUI::icon, &DailyQuestUI::progress, &DailyQuestUI::progressLabel,
               &DailyQuestUI::rewardLabel, &DailyQuestUI::pointsLabel, &DailyQuestUI::rewardButton>();
    d.Injected(&DailyQuestUI::quests);
    d.Injected(&DailyQuestUI::effects);
}

} // namespace Game::UI
