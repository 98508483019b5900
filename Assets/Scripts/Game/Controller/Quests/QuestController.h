// One quest that the player can work on, or has fulfilled and not yet collected.
#pragma once

#include "Core/Rewards/RewardController.h"
#include "Game/Controller/Quests/IEntity.h"

namespace Game::Data {
class QuestInfo;
class QuestsRecord;
} // namespace Game::Data

namespace Game::Controller {

class QuestController final : public Engine::Trackable, public std::enable_shared_from_this<QuestController> {
public:
    // The index is its number among the main quests; the daily ones are -1, -2 ...
    QuestController(std::shared_ptr<Data::QuestInfo> info, std::shared_ptr<IEntity> entity,
                    std::shared_ptr<Core::IRewardController> reward, Data::QuestsRecord& saved, int index);
    // Forgets from where the quest counted, and that it waits to be collected.
    void Dispose();

    const Data::QuestInfo& Info() const { return *info; }
    IEntity& Entity() const { return *entity; }
    Core::IRewardController& Reward() const { return *reward; }
    int Index() const { return index; }

    // What was done since the quest began.
    double Value() const { return *entity - *baseValue; }
    // From 0 to 1. At 1 it stays, whatever happens to what it counted.
    Korvane::Helpers::IReadOnlyReactive<float>& Progress() { return progress; }
    Korvane::Helpers::IReadOnlyReactive<bool>& IsComplete() { return isComplete; }

private:
    // From which it counts: the saved one, or 0.
    using BaseValue = Korvane::Helpers::ReactiveValue<double>;

    void OnValue(double current);
    void OnCleared(double amount);

    std::shared_ptr<Data::QuestInfo> info;
    std::shared_ptr<IEntity> entity;
    std::shared_ptr<Core::IRewardController> reward;
    Data::QuestsRecord& saved;
    int index;
    std::shared_ptr<BaseValue> baseValue = std::make_shared<BaseValue>();
    Korvane::Helpers::ReactiveValue<float> progress;
    Korvane::Helpers::ReactiveValue<bool> isComplete;
};

} // namespace Game::Controller
