// The badges on the button of the day's errands: one while a reward or a chest waits there, one when a new day has
// begun.
#pragma once

#include "Game/UI/Controls/Badge.h"

namespace Core {
class ModalsController;
}
namespace Game::Controller {
class QuestController;
class QuestsController;
} // namespace Game::Controller

namespace Game::UI {

class DailyQuestCompletedBadge final : public Badge {
public:
    static void Describe(Engine::Description<DailyQuestCompletedBadge>& d);

protected:
    void OnStart() override;

private:
    void ListenQuest(Controller::QuestController* quest);
    void CheckQuests();

    Controller::QuestsController* quests = nullptr; // injected
};

class DailyQuestsRefreshedBadge final : public Badge {
public:
    static void Describe(Engine::Description<DailyQuestsRefreshedBadge>& d);

protected:
    void OnStart() override;

private:
    Controller::QuestsController* quests = nullptr; // injected
    Core::ModalsController* modals = nullptr;       // injected
};

} // namespace Game::UI
