#include "Game/UI/Merge/MergeQuestsUI.h"

#include "Core/Modals/ModalsController.h"
#include "Core/Rewards/MoneyReward.h"
#include "Core/Trade/MoneyKinds.h"
#include "Core/Trade/TradeButton.h"
#include "Game/Controller/Merge/MergeController.h"
#include "Game/UI/Merge/MergeReceiptModal.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/Selectable.h"
#include "engine/runtime/Scope.h"
#include "packages/helpers/Extensions/ExtensionsObject.h"

#include <algorithm>

namespace Game::UI {

using namespace Engine;
using Controller::MergableQuestController;
using Korvane::Helpers::Show;

void MergableQuestUI::OnStart() {
    icon->SetName(quest->Mergable().id->Get(quest->Mergable().level));
    hintButton->OnClick.AddListener(this, [this] {
        if (!quest->Completed())
            modals->Show<MergeReceiptModal>(quest->Mergable());
    });
    quest->Completed().Watch(this, &MergableQuestUI::UpdateView);
}

void MergableQuestUI::UpdateView(bool completed) {
    Show(completedUI, completed);
    Show(nonCompletedUI, !completed);
    hintButton->SetInteractable(!completed);
}

void MergableQuestUI::Describe(Description<MergableQuestUI>& d) {
    d.Bases<Component>();
    d.Authored<&MergableQuestUI::icon, &MergableQuestUI::hintButton, &MergableQuestUI::nonCompletedUI,
               &MergableQuestUI::completedUI>();
    d.Injected(&MergableQuestUI::modals, &MergableQuestUI::quest);
}

void MergeQuestsUI::OnStart() {
    if (rewardButton)
        rewardButton->OnTraded.AddListener(this, [this](const Core::Money&, bool success) {
            if (success)
                merge->ActivateNextQuests();
        });
    merge->OnQuestStarted.AddListener(this, &MergeQuestsUI::UpdateUI);
    UpdateUI();
}

void MergeQuestsUI::UpdateUI() {
    const Data::MergeQuestInfo* const quest = merge->CurrentQuest();
    Show(noQuestsUI, !quest);
    Show(questsUI, quest != nullptr);
    if (!quest)
        return;
    const auto* const reward = dynamic_cast<const Core::MoneyRewardInfo*>(quest->reward.get());
    if (rewardButton)
        rewardButton->SetMoney(reward ? reward->Money()->Clone() : std::make_shared<Core::MoneyFree>());
    UpdateQuestsUI();
    UpdateCompletedUI();
}

void MergeQuestsUI::UpdateQuestsUI() {
    if (!questPrefab || !questsPlace)
        return;
    for (SceneObject* const entry : std::vector(questsPlace->Children()))
        entry->Destroy();
    for (MergableQuestController* const wanted : merge->ActiveQuests()) {
        wanted->Completed().OnChanged.RemoveListeners(this);
        wanted->Completed().OnChanged.AddListener(this, &MergeQuestsUI::UpdateCompletedUI);
        Scope entry(container);
        entry.Instance(*wanted);
        questPrefab.Make(*questsPlace, &entry);
    }
}

void MergeQuestsUI::UpdateCompletedUI() {
    const auto isCompleted = [](MergableQuestController* wanted) { return wanted->Completed().Value(); };
    const bool isAll = std::ranges::all_of(merge->ActiveQuests(), isCompleted);
    Show(completedUI, isAll);
    Show(nonCompletedUI, !isAll);
    if (rewardButton)
        rewardButton->SetInteractable(isAll);
}

void MergeQuestsUI::Describe(Description<MergeQuestsUI>& d) {
    d.Bases<Component>();
    d.Authored<&MergeQuestsUI::questPrefab, &MergeQuestsUI::questsPlace, &MergeQuestsUI::questsUI,
               &MergeQuestsUI::noQuestsUI, &MergeQuestsUI::nonCompletedUI, &MergeQuestsUI::completedUI,
               &MergeQuestsUI::rewardButton>();
    d.Injected(&MergeQuestsUI::merge, &MergeQuestsUI::container);
}

} // namespace Game::UI
