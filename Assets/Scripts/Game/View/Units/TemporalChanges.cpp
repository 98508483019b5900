#include "Game/View/Units/TemporalChanges.h"

#include "Game/View/Units/UnitView.h"
#include "engine/navigation/NavAgent.h"

#include <algorithm>

namespace Game::View {

TemporalAction::TemporalAction(Handle& handle, std::shared_ptr<IAction> action)
    : handle(handle), action(std::move(action)) {
    handle.Set(this->action);
}

TemporalAction::~TemporalAction() {
    if (action)
        action->Dispose();
    if (handle.Value() == action)
        handle.Set(nullptr);
}

TemporalSpeedChange::TemporalSpeedChange(UnitView& owner, MoveSpeed speed) : owner(&owner) {
    if (speed == MoveSpeed::Unchanged)
        return;
    Remember();
    owner.SetMoveSpeed(speed);
}

TemporalSpeedChange::TemporalSpeedChange(UnitView& owner, float speed) : owner(&owner) {
    if (speed <= 0)
        return;
    Remember();
    owner.agent->speed = speed;
}

void TemporalSpeedChange::Remember() {
    oldSpeed = owner->agent->speed;
    owner->speedChanges.push_back(this);
}

void TemporalSpeedChange::Dispose() {
    if (!oldSpeed || !owner)
        return;
    auto& changes = owner->speedChanges;
    const auto newer = changes.erase(std::ranges::find(changes, this));
    (newer == changes.end() ? owner->agent->speed : *(*newer)->oldSpeed) = *oldSpeed;
    oldSpeed.reset();
}

} // namespace Game::View
