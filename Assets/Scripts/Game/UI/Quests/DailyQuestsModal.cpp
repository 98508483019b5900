/*
 * Keeps one row for each active daily quest, in questUIs. Quests that start add a row through
 * SpawnQuestUI, and quests that end remove it through DespawnQuestUI. UpdateUI then sets the order
 * and the placeholder from the map alone.
 */
#include "Game/UI/Quests/DailyQuestsModal.h"

#include "Game/Controller/Quests/QuestsController.h"
#include "Game/UI/Quests/DailyQuestUI.h"
#include "engine/runtime/Scope.h"
#include "packages/helpers/Events/ExtensionsEngineEvent.h"
#include "packages/helpers/Extensions/ExtensionsObject.h"

namespace Game::UI {

void DailyQuestsModal::OnStart() {
    Korvane::Helpers::AddListener(quests->OnQuestActivated, this, &DailyQuestsModal::SpawnQuestUI,
                                  quests->ActiveQuests());
    quests->OnQuestDeactivated.AddListener(this, &DailyQuestsModal::DespawnQuestUI);
    // Without any daily quest no row is spawned, so the placeholder needs this call.
    UpdateUI();
}

void DailyQuestsModal::SpawnQuestUI(Controller::QuestController* quest) {
    if (quest->Info().Type() != Data::QuestType::Daily)
        return;
    Engine::SceneObject& row = questPrefab.Make(*questsPlace, container);
    // Follow has to come before the row starts, as its OnStart reads the quest. shared_from_this
    // requires that a shared_ptr already owns the quest.
    row.Get<DailyQuestUI>()->Follow(quest->shared_from_this());
    questUIs.Set(quest, &row);
    UpdateUI();
}

void DailyQuestsModal::DespawnQuestUI(Controller::QuestController* quest) {
    Engine::SceneObject* const* const found = questUIs.Find(quest);
    if (!found)
        return;
    // Taken before Remove, since found points into the map. The object itself lives on until the
    // tween is over, and only then may the placeholder appear.
    Engine::SceneObject& row = **found;
    questUIs.Remove(quest);
    row.Get<DailyQuestUI>()->Leave().OnComplete(this, [this, &row] {
        row.Destroy();
        UpdateUI();
    });
}

// In the order of the table.
void DailyQuestsModal::UpdateUI() {
    // The sign of the index is ignored: -2 and 2 both mean place 2.
    for (const auto& [quest, row] : questUIs)
        row->SetSiblingIndex(std::abs(quest->Index()));
    Korvane::Helpers::Show(placeholder, questUIs.IsEmpty());
}

void DailyQuestsModal::Describe(Engine::Description<DailyQuestsModal>& d) {
    d.Bases<Component>();
    d.Authored<&DailyQuestsModal::questsPlace, &DailyQuestsModal::questPrefab, &DailyQuestsModal::placeholder>();
    d.Injected(&DailyQuestsModal::container, &DailyQuestsModal::quests);
}

} // namespace Game::UI
