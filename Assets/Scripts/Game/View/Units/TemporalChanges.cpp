#include "Game/View/Units/TemporalChanges.h"

#include "Game/View/Units/UnitView.h"
#include "engine/navigation/NavAgent.h"
#include "engine/runtime/Log.h"

#include <algorithm>

namespace Game::View {

TemporalAction::TemporalAction(Handle& handle, std::shared_ptr<IAction> action)
    : handle(handle), action(std::move(action)) {
    handle.Set(this->action);
}

// Whoever hears of the end may fail; a destructor that does ends the game.
static void Isolate(const auto& step) {
    try {
        step();
    } catch (const std::exception& failure) {
        Engine::Log::Exception(failure, "Whoever heard that an action ended failed");
    }
}

TemporalAction::~TemporalAction() {
    Isolate([this] {
        if (action)
            action->Dispose();
    });
    Isolate([this] {
        if (handle.Value() == action)
            handle.Set(nullptr);
    });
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
