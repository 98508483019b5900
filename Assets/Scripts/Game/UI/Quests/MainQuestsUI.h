// The strip of main quests: the one to work on stands on top, below it those whose rewards wait, the latest first. They
// come in one at a time.
#pragma once

#include "engine/runtime/Geometry.h"
#include "engine/runtime/OrderedMap.h"
#include "engine/scene/References.h"
#include "engine/scene/Template.h"

#include <deque>

namespace Game::Controller {
class QuestController;
class QuestsController;
} // namespace Game::Controller

namespace Game::UI {

class MainQuestUI;

class MainQuestsUI final : public Engine::Component {
public:
    Engine::Event<MainQuestUI*> OnViewAdded;

    // Made when it is first asked for.
    MainQuestUI& GetView(Controller::QuestController& quest);

    static void Describe(Engine::Description<MainQuestsUI>& d);

protected:
    void OnStart() override;

private:
    void SpawnQuestUI(Controller::QuestController* quest);
    void DespawnQuestUI(Controller::QuestController* quest);
    void ShowUnshowed();
    void JoinStack(Controller::QuestController& quest);
    void OnIntroduced();
    void SetQuestComplete();
    void Rest();
    void UpdateStack();

    int maxCompletedQuestsInStack = 3;
    Engine::Template questPrefab;
    Engine::Ref<Engine::SceneObject> questViewsPlace;
    double animationDuration = 1;
    // The anchors of a card that comes in, is worked on, is complete and leaves.
    Engine::Vector2 introAnchor, inProgressAnchor, completeAnchor, outroAnchor;
    Engine::Scope* container = nullptr;             // injected
    Controller::QuestsController* quests = nullptr; // injected

    Engine::OrderedMap<Controller::QuestController*, Engine::Ref<MainQuestUI>> questUIs;
    Controller::QuestController* activeQuest = nullptr; // comes in, is worked on or on its way to the stack
    bool isIntroducing = false;
    std::deque<Controller::QuestController*> unshowedQuests;
    std::deque<Controller::QuestController*> completeQuests; // the latest first
};

} // namespace Game::UI
