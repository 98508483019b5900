// The window in which a chest of the day's errands is opened. What is inside shows only then.
#pragma once

#include "engine/scene/References.h"

namespace Core {
class CanvasModal;
class IRewardInfo;
class RewardsController;
} // namespace Core
namespace Engine {
class Button;
class Scope;
class Text;
} // namespace Engine
namespace Game::Controller {
class QuestsController;
}
namespace Game::Data {
class QuestChestInfo;
}
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class RewardUIEffects;

class QuestChestModal final : public Engine::Component {
public:
    static void Describe(Engine::Description<QuestChestModal>& d);

protected:
    void OnStart() override;

private:
    void Open();

    Engine::Ref<Korvane::Localization::LocalizeText> title;
    Engine::Ref<Engine::SceneObject> icon;   // where the chest stands
    Engine::Ref<Engine::SceneObject> inside; // rises out of it, with the two below it
    Engine::Ref<Engine::Text> moneySign;
    Engine::Ref<Engine::SceneObject> clothes; // where somebody wears them
    Engine::Ref<Engine::Text> rewardLabel;
    Engine::Ref<Engine::Button> button;
    // Injected.
    Engine::Scope* container = nullptr;
    Controller::QuestsController* quests = nullptr;
    Core::RewardsController* rewards = nullptr;
    RewardUIEffects* effects = nullptr;
    Core::CanvasModal* modal = nullptr;
    const Data::QuestChestInfo* chest = nullptr;

    Engine::SceneObject* closedLook = nullptr;
    std::string summary;
    std::vector<std::shared_ptr<Core::IRewardInfo>> rewardsInfo; // those that have something to give
};

} // namespace Game::UI
