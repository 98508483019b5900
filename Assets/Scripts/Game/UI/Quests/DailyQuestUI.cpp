/*
 * Fills a row from its quest and keeps it up to date by watching progress and completion. OnStart
 * needs the quest from Follow, and it finds the indicator before UpdateUI decides which button to
 * show. A tap then either collects the reward and archives the quest, or closes the modal and lets
 * the indicator lead the player on. Leave only animates the row and hands the tween to the caller.
 */
#include "Game/UI/Quests/DailyQuestUI.h"

#include "Core/Modals/CanvasModal.h"
#include "Core/Rewards/MoneyReward.h"
#include "Game/Controller/Quests/QuestsController.h"
#include "Game/Data/Params/MoneyParam.h"
#include "Game/UI/Quests/IEntityIndicator.h"
#include "Game/UI/Quests/QuestTexts.h"
#include "Game/UI/Rewards/RewardUIEffects.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Fill.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/Selectable.h"
#include "engine/canvas/Text.h"
#include "engine/runtime/Numbers.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

// Shared by the slide and the fade in Leave, so that both end together.
constexpr double SecondsToLeave = 0.3;

void DailyQuestUI::OnStart() {
    if (quest->Info().Type() != Data::QuestType::Daily)
        indicator = IndicatorOf(*quest, container);
    icon->SetName(quest->Info().Icon());
    ShowReward();
    rewardButton->OnClick.AddListener(this, &DailyQuestUI::Reward);
    indicatorButton->OnClick.AddListener(this, &DailyQuestUI::Indicate);
    quest->Progress().Watch(this, &DailyQuestUI::UpdateProgress);
    quest->IsComplete().Watch(this, &DailyQuestUI::UpdateUI);
}

// The points of the day stand apart from what the player can spend.
void DailyQuestUI::ShowReward() {
    std::string summary;
    for (const auto& part : Core::Enumerate(quest->Info().RewardInfo())) {
        // Two casts are needed: first to a reward of money, then to money that is a param with an
        // id. If either fails, the part goes into the summary.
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
    // The text is made from the quest itself; the watched value only fills the bar.
    progressLabel->SetText(ProgressOf(*quest));
    ShowTitle(*title, *quest);
}

void DailyQuestUI::UpdateUI(bool isComplete) {
    rewardButton->SetInteractable(isComplete);
    // An unfinished daily quest shows the reward button disabled. An unfinished quest of another
    // type shows the indicator button, or none if it has no indicator.
    rewardButton->Object().SetActive(isComplete || quest->Info().Type() == Data::QuestType::Daily);
    indicatorButton->Object().SetActive(indicator && !isComplete);
}

void DailyQuestUI::Indicate() {
    // Added before Hide, so that the indicator is called as the modal goes. It can't be null here,
    // as UpdateUI shows the button only when there is one.
    modal->OnWillHide.AddListener(this, [this] { indicator->Show(); });
    modal->Hide();
}

void DailyQuestUI::Reward() {
    // This copy keeps the quest alive to the end of the method, whatever happens to the row
    // meanwhile.
    const std::shared_ptr<Controller::QuestController> collected = quest;
    if (!quests->IsArchived(*collected)) { // as it is when the festival has just ended
        collected->Reward().Deliver();
        effects->Spawn(&collected->Reward());
    }
    quests->Archive(*collected);
}

Engine::Tween DailyQuestUI::Leave() {
    // A row on its way out no longer catches touches.
    body->blocksTouches = false;
    const float width = body->Area().Size().x;
    return Engine::Tween::Sequence(this)
        .Append(Engine::Tween::To(&body->Area(), &Engine::Rectangle::anchoredPosition, {width, 0}, SecondsToLeave)
                    .SetEase(Engine::Ease::InCubic))
        .Join(Engine::Tween::To(body.Get(), &Engine::CanvasGroup::alpha, 0, SecondsToLeave));
}

void DailyQuestUI::Describe(Engine::Description<DailyQuestUI>& d) {
    d.Bases<Component>();
    d.Authored<&DailyQuestUI::body, &DailyQuestUI::title, &DailyQuestUI::icon, &DailyQuestUI::progress,
               &DailyQuestUI::progressLabel, &DailyQuestUI::rewardLabel, &DailyQuestUI::pointsLabel,
               &DailyQuestUI::rewardButton, &DailyQuestUI::indicatorButton>();
    // The quest isn't injected; it comes through Follow.
    d.Injected(&DailyQuestUI::container, &DailyQuestUI::quests, &DailyQuestUI::effects, &DailyQuestUI::modal);
}

} // namespace Game::UI
