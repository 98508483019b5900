#include "Game/Controller/Quests/QuestController.h"

#include "Game/Data/Quests/QuestsInfo.h"
#include "Game/Data/Quests/QuestsRecord.h"

#include <algorithm>

namespace Game::Controller {

QuestController::QuestController(std::shared_ptr<Data::QuestInfo> info, std::shared_ptr<IEntity> entity,
                                 std::shared_ptr<Core::IRewardController> reward, Data::QuestsRecord& saved, int index)
    : info(std::move(info)), entity(std::move(entity)), reward(std::move(reward)), saved(saved), index(index) {
    if (this->info->EntityInfo()->IsRelative()) {
        baseValue = saved.questsParamBases.GetOrAdd(
            index, [this] { return std::make_shared<BaseValue>(this->entity->InitialValue()); });
        this->entity->OnCleared.AddListener(this, &QuestController::OnCleared);
    }
    this->entity->Watch(this, &QuestController::OnValue);
}

void QuestController::Dispose() {
    saved.questsParamBases.Remove(index);
    saved.fulfilledQuests.Remove(index);
}

void QuestController::OnValue(double current) {
    const double goal = info->GoalInfo()->Value(), done = current - *baseValue;
    progress.Set(done >= goal ? 1 : float(std::clamp(done / goal, 0.0, 1.0)));
    if (done < goal)
        return;
    entity->OnChanged.RemoveListener(this, &QuestController::OnValue);
    saved.fulfilledQuests.Add(index);
    isComplete.Set(true);
}

// What was done for it stays done. Also when it is fulfilled: it is counted anew after a start.
void QuestController::OnCleared(double amount) {
    baseValue->Set(*baseValue - amount);
}

} // namespace Game::Controller
