// The strip of main quests: the one to work on stands on top, below it those whose rewards wait, the latest first.
#pragma once

#include "engine/runtime/OrderedMap.h"
#include "engine/scene/References.h"
#include "engine/scene/Template.h"

namespace Game::Controller {
class QuestController;
class QuestsController;
} // namespace Game::Controller

namespace Game::UI {

class MainQuestUI;

class MainQuestsUI final : public Engine::Component {
public:
    static void Describe(Engine::Description<MainQuestsUI>& d);

protected:
    void OnStart() override;

private:
    void SpawnQuestUI(Controller::QuestController* quest);
    void DespawnQuestUI(Controller::QuestController* quest);
    void UpdateStack();

    int maxCompletedQuestsInStack = 3;
    Engine::Template questPrefab;
    double animationDuration = 1;
    float completeIndent = 62, stackIndent = 8;     // units down from the top, and from card to card
    Engine::Scope* container = nullptr;             // injected
    Controller::QuestsController* quests = nullptr; // injected
    Engine::OrderedMap<Controller::QuestController*, Engine::Ref<MainQuestUI>> questUIs; // in the order of the quests
};

} // namespace Game::UI
