// The window in which the player gets the reward of a main quest. Closing it pays, and opens the next one when more
// quests are done.
#pragma once

#include "engine/scene/Operations.h"
#include "engine/scene/References.h"

namespace Core {
class CanvasModal;
}
namespace Engine {
class Text;
}
namespace Game::Controller {
class LocationController;
class QuestController;
class QuestsController;
} // namespace Game::Controller
namespace Korvane::Localization {
class LocalizeText;
}
namespace Korvane::Persistence {
class Distributor;
}

namespace Game::UI {

class RewardUIEffects;

class QuestArchiveModal final : public Engine::Component {
public:
    static void Describe(Engine::Description<QuestArchiveModal>& d);

protected:
    void OnStart() override;

private:
    // Once, whichever way the window ends.
    void GiveReward();
    void ArchiveNext();

    Engine::Ref<Korvane::Localization::LocalizeText> questDescriptionLabel;
    Engine::Ref<Engine::Text> questRewardLabel;
    Engine::Ref<Engine::SceneObject> steward; // hops once
    Engine::BoundEvent<> onLastQuest;

    Engine::Ref<Controller::QuestsController> quests;
    Engine::Ref<Controller::LocationController> location;
    Engine::Ref<RewardUIEffects> rewardEffects;
    Core::CanvasModal* modal = nullptr;
    Controller::QuestController* quest = nullptr;
    Korvane::Persistence::Distributor* distributor = nullptr;
    bool isGiven = false, isClosed = false;
};

} // namespace Game::UI
