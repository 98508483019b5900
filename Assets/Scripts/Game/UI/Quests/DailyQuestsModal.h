// The window of the day's errands. Each row keeps its place until its reward is collected.
#pragma once

#include "engine/runtime/OrderedMap.h"
#include "engine/scene/References.h"
#include "engine/scene/Template.h"

namespace Game::Controller {
class QuestController;
class QuestsController;
} // namespace Game::Controller

namespace Game::UI {

class DailyQuestsModal final : public Engine::Component {
public:
    static void Describe(Engine::Description<DailyQuestsModal>& d);

protected:
    void OnStart() override;

private:
    void SpawnQuestUI(Controller::QuestController* quest);
    void DespawnQuestUI(Controller::QuestController* quest);
    void UpdateUI();

    Engine::Ref<Engine::SceneObject> questsPlace;
    Engine::Template questPrefab;
    Engine::Ref<Engine::SceneObject> placeholder; // seen when nothing is left to do
    Engine::Scope* container = nullptr;
    Controller::QuestsController* quests = nullptr;
    Engine::OrderedMap<Controller::QuestController*, Engine::SceneObject*> questUIs;
};

} // namespace Game::UI
