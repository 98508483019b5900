// One errand of the day: how far it is, what it brings, and the button that collects that.
#pragma once

#include "engine/scene/References.h"

namespace Core {
class IRewardInfo;
}
namespace Engine {
class Button;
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

class RewardUIEffects;

class DailyQuestUI final : public Engine::Component {
public:
    // To be called before it starts.
    void Follow(std::shared_ptr<Controller::QuestController> followed) { quest = std::move(followed); }

    static void Describe(Engine::Description<DailyQuestUI>& d);

protected:
    void OnStart() override;

private:
    void ShowReward();
    void UpdateProgress(float value);
    void Reward();

    Engine::Ref<Korvane::Localization::LocalizeText> title;
    Engine::Ref<Engine::Icon> icon;
    Engine::Ref<Engine::Fill> progress;
    Engine::Ref<Engine::Text> progressLabel, rewardLabel, pointsLabel;
    Engine::Ref<Engine::Button> rewardButton;
    // Injected.
    Controller::QuestsController* quests = nullptr;
    RewardUIEffects* effects = nullptr;

    std::shared_ptr<Controller::QuestController> quest;
};

} // namespace Game::UI
