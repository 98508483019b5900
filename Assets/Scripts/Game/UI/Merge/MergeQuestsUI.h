// What the present quest of the merge board asks for, and its reward.
#pragma once

#include "engine/scene/References.h"
#include "engine/scene/Template.h"

namespace Core {
class TradeButton;
}
namespace Engine {
class Button;
class Icon;
} // namespace Engine
namespace Core {
class ModalsController;
}
namespace Game::Controller {
class MergableQuestController;
class MergeController;
} // namespace Game::Controller

namespace Game::UI {

// One thing that is asked for. Its button shows how it is made.
class MergableQuestUI final : public Engine::Component {
public:
    static void Describe(Engine::Description<MergableQuestUI>& d);

protected:
    void OnStart() override;

private:
    void UpdateView(bool completed);

    Engine::Ref<Engine::Icon> icon;
    Engine::Ref<Engine::Button> hintButton;
    Engine::Ref<Engine::SceneObject> nonCompletedUI, completedUI;
    // Injected.
    Core::ModalsController* modals = nullptr;
    Controller::MergableQuestController* quest = nullptr;
};

class MergeQuestsUI final : public Engine::Component {
public:
    // Its price is the reward, which it earns.
    Core::TradeButton* RewardButton() const { return rewardButton.Get(); }

    static void Describe(Engine::Description<MergeQuestsUI>& d);

protected:
    void OnStart() override;

private:
    void UpdateUI();
    void UpdateQuestsUI();
    void UpdateCompletedUI();

    Engine::Template questPrefab; // has a MergableQuestUI
    Engine::Ref<Engine::SceneObject> questsPlace, questsUI, noQuestsUI, nonCompletedUI, completedUI;
    Engine::Ref<Core::TradeButton> rewardButton;
    // Injected.
    Controller::MergeController* merge = nullptr;
    Engine::Scope* container = nullptr;
};

} // namespace Game::UI
