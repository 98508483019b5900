// A row for one quest: how far it is, what it brings, and the button that collects that. Other quests than the day's
// errands have a second button in its place until they are done, if they are about something that it can lead to.
#pragma once

#include "engine/scene/References.h"
#include "engine/scene/Tween.h"

namespace Core {
class CanvasModal;
}
namespace Engine {
class Button;
class CanvasGroup;
class Fill;
class Icon;
class Text;
} // namespace Engine
namespace Game::Controller {
class QuestController;
class QuestsController;
} // namespace Game::Controller
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class IEntityIndicator;
class RewardUIEffects;

class DailyQuestUI final : public Engine::Component {
public:
    // To be called before it starts.
    void Follow(std::shared_ptr<Controller::QuestController> followed) { quest = std::move(followed); }
    Controller::QuestController* Quest() const { return quest.get(); }

    // To the right. The row itself stays until its owner destroys it.
    Engine::Tween Leave();

    static void Describe(Engine::Description<DailyQuestUI>& d);

protected:
    void OnStart() override;

private:
    void ShowReward();
    void UpdateProgress(float value);
    void UpdateUI(bool isComplete);
    void Reward();
    void Indicate();

    Engine::Ref<Engine::CanvasGroup> body;
    Engine::Ref<Korvane::Localization::LocalizeText> title;
    Engine::Ref<Engine::Icon> icon;
    Engine::Ref<Engine::Fill> progress;
    Engine::Ref<Engine::Text> progressLabel, rewardLabel, pointsLabel;
    Engine::Ref<Engine::Button> rewardButton, indicatorButton;
    // Injected.
    Engine::Scope* container = nullptr;
    Controller::QuestsController* quests = nullptr;
    RewardUIEffects* effects = nullptr;
    Core::CanvasModal* modal = nullptr;

    std::shared_ptr<Controller::QuestController> quest;
    std::shared_ptr<IEntityIndicator> indicator;
};

} // namespace Game::UI
