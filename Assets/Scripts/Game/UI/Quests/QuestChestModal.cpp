#include "Game/UI/Quests/QuestChestModal.h"

#include "Core/Modals/CanvasModal.h"
#include "Core/Rewards/RewardController.h"
#include "Core/Rewards/RewardsController.h"
#include "Game/Controller/Quests/QuestsController.h"
#include "Game/UI/Rewards/RewardUIEffects.h"
#include "engine/canvas/Selectable.h"
#include "engine/canvas/Text.h"
#include "engine/runtime/Scope.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

void QuestChestModal::OnStart() {
    title->SetID(chest->id->ToLocalizationId());
    chest->closed.Make(*icon);
    std::string summary;
    for (const auto& reward : chest->rewardsInfo) {
        container->Inject(*reward);
        const std::string amount = reward->GetSummary();
        summary += (summary.empty() ? "" : "   ") + (amount.empty() ? reward->GetTitle() : amount);
    }
    rewardLabel->SetText(summary);
    button->OnClick.AddListener(this, &QuestChestModal::Open);
}

void QuestChestModal::Open() {
    if (quests->IsArchived(*chest))
        return;
    quests->Archive(*chest);
    for (const auto& reward : chest->rewardsInfo)
        if (const auto controller = rewards->Resolve(reward)) {
            controller->Deliver();
            effects->Spawn(controller.get());
        }
    modal->Hide();
}

void QuestChestModal::Describe(Engine::Description<QuestChestModal>& d) {
    d.Bases<Component>();
    d.Authored<&QuestChestModal::title, &QuestChestModal::icon, &QuestChestModal::rewardLabel,
               &QuestChestModal::button>();
    d.Injected(&QuestChestModal::container);
    d.Injected(&QuestChestModal::quests);
    d.Injected(&QuestChestModal::rewards);
    d.Injected(&QuestChestModal::effects);
    d.Injected(&QuestChestModal::modal);
    d.Injected(&QuestChestModal::chest);
}

} // namespace Game::UI
