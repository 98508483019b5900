#include "Game/UI/Quests/MainQuestsUI.h"

#include "Game/Controller/Quests/QuestsController.h"
#include "Game/UI/Quests/MainQuestUI.h"
#include "packages/helpers/Events/ExtensionsEngineEvent.h"

namespace Game::UI {

void MainQuestsUI::OnStart() {
    Korvane::Helpers::AddListener(quests->OnQuestActivated, this, &MainQuestsUI::SpawnQuestUI, quests->ActiveQuests());
    quests->OnQuestDeactivated.AddListener(this, &MainQuestsUI::DespawnQuestUI);
}

void MainQuestsUI::SpawnQuestUI(Controller::QuestController* quest) {
    if (quest->Info().Type() != Data::QuestType::Main)
        return;
    Engine::SceneObject& view = questPrefab.Make(Object(), container);
    view.name = quest->Info().LocalizationId();
    auto* const questUI = view.Get<MainQuestUI>();
    questUI->Follow(quest->shared_from_this());
    questUIs.Set(quest, questUI);
    quest->IsComplete().OnChanged.AddListener(this, [this] { UpdateStack(); });
    UpdateStack();
}

void MainQuestsUI::DespawnQuestUI(Controller::QuestController* quest) {
    const auto* const found = questUIs.Find(quest);
    if (!found)
        return;
    const Engine::Ref<MainQuestUI> questUI = *found;
    questUIs.Remove(quest);
    if (questUI)
        questUI->Leave(animationDuration / 2);
    UpdateStack();
}

void MainQuestsUI::UpdateStack() {
    int waiting =
        int(std::ranges::count_if(questUIs, [](const auto& each) { return each.first->IsComplete().Value(); }));
    for (const auto& [quest, questUI] : questUIs)
        if (!quest->IsComplete())
            questUI->Place(0, true, animationDuration);
        else {
            const int place = --waiting;
            questUI->Place(completeIndent + stackIndent * float(place), place < maxCompletedQuestsInStack,
                           animationDuration);
        }
}

void MainQuestsUI::Describe(Engine::Description<MainQuestsUI>& d) {
    d.Bases<Component>();
    d.Authored<&MainQuestsUI::maxCompletedQuestsInStack, &MainQuestsUI::questPrefab, &MainQuestsUI::animationDuration,
               &MainQuestsUI::completeIndent, &MainQuestsUI::stackIndent>();
    d.Injected(&MainQuestsUI::container);
    d.Injected(&MainQuestsUI::quests);
}

} // namespace Game::UI
