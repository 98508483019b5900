#include "Game/UI/Quests/QuestChestModal.h"

#include "Core/Modals/CanvasModal.h"
#include "Core/Rewards/RewardController.h"
#include "Core/Rewards/RewardsController.h"
#include "Game/Controller/Quests/QuestsController.h"
#include "Game/Data/Skins/SkinRewardInfo.h"
#include "Game/Data/Skins/SkinsInfo.h"
#include "Game/UI/Quests/QuestTexts.h"
#include "Game/UI/Rewards/RewardUIEffects.h"
#include "engine/canvas/Selectable.h"
#include "engine/canvas/Text.h"
#include "engine/runtime/Scope.h"
#include "engine/scene/Tween.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

using Engine::Tween;

void QuestChestModal::OnStart() {
    title->SetID(chest->id->ToLocalizationId());
    closedLook = &chest->closed.Make(*icon);
    std::string signs;
    for (const auto& reward : chest->rewardsInfo) {
        container->Inject(*reward);
        std::string amount = reward->GetSummary();
        signs += GlyphOf(amount);
        if (amount.empty())
            amount = reward->GetTitle();
        if (amount.empty())
            continue; // the wardrobe is full
        if (const auto* const wearable = dynamic_cast<const Data::SkinRewardInfo*>(reward.get()))
            wearable->Find()->icon.Make(*clothes);
        rewardsInfo.push_back(reward);
        summary += (summary.empty() ? "" : "   ") + amount;
    }
    moneySign->SetText(signs);
    clothes->SetActive(!clothes->Children().empty());
    inside->SetActive(false);
    button->OnClick.AddListener(this, &QuestChestModal::Open);
    // The new day has a chest of its own, for points of its own.
    quests->DailyQuestsRefreshed().OnChanged.AddListener(this, [this] { modal->Hide(); });
}

// Squashed a little, it springs open, and what was in it comes out. The player has time to look at it.
void QuestChestModal::Open() {
    if (quests->IsArchived(*chest))
        return;
    quests->Archive(*chest);
    std::vector<std::shared_ptr<Core::IRewardController>> delivered;
    for (const auto& reward : rewardsInfo)
        if (const auto controller = rewards->Resolve(reward)) {
            controller->Deliver();
            delivered.push_back(controller);
        }
    button->SetInteractable(false);
    const Engine::Vector3 size = icon->LocalScale();
    Tween::Sequence(this)
        .Append(Tween::Scale(*icon, size * 0.9f, 0.1))
        .AppendCall(this,
                    [this, delivered] {
                        closedLook->SetActive(false);
                        chest->opened.Make(*icon);
                        inside->SetActive(true);
                        inside->SetLocalScale({});
                        Tween::Scale(*inside, {1, 1, 1}, 0.35).SetEase(Engine::Ease::OutBack);
                        rewardLabel->SetText(summary);
                        for (const auto& reward : delivered)
                            effects->Spawn(reward.get());
                    })
        .Append(Tween::Scale(*icon, size, 0.2).SetEase(Engine::Ease::OutBack))
        .AppendInterval(1.8)
        .OnComplete(modal, &Core::CanvasModal::Hide);
}

void QuestChestModal::Describe(Engine::Description<QuestChestModal>& d) {
    d.Bases<Component>();
    d.Authored<&QuestChestModal::title, &QuestChestModal::icon, &QuestChestModal::inside, &QuestChestModal::moneySign,
               &QuestChestModal::clothes, &QuestChestModal::rewardLabel, &QuestChestModal::button>();
    d.Injected(&QuestChestModal::container, &QuestChestModal::quests, &QuestChestModal::rewards,
               &QuestChestModal::effects, &QuestChestModal::modal, &QuestChestModal::chest);
}

} // namespace Game::UI
