// What a unit's verb changes for as long as it lasts. Each change is taken back at the end of its scope.
#pragma once

#include "Game/View/Interactions/IAction.h"
#include "Game/View/Units/MoveSpeed.h"

#include <optional>

namespace Game::View {

class UnitView;

// Keeps an action in the unit's hands, and frees its activity in the end.
class TemporalAction {
public:
    using Handle = Korvane::Helpers::ReactiveValue<std::shared_ptr<IAction>>;

    TemporalAction(Handle& handle, std::shared_ptr<IAction> action);
    TemporalAction(const TemporalAction&) = delete;
    TemporalAction& operator=(const TemporalAction&) = delete;
    ~TemporalAction();

private:
    Handle& handle;
    std::shared_ptr<IAction> action;
};

// Changes may end in any order: as long as a newer one lasts, an older one leaves the speed alone.
class TemporalSpeedChange {
public:
    TemporalSpeedChange(UnitView& owner, MoveSpeed speed);
    // In metres a second; 0 changes nothing.
    TemporalSpeedChange(UnitView& owner, float speed);
    TemporalSpeedChange(const TemporalSpeedChange&) = delete;
    TemporalSpeedChange& operator=(const TemporalSpeedChange&) = delete;
    ~TemporalSpeedChange() { Dispose(); }

    // Before the end of the scope: what is told afterwards finds the unit at its own speed.
    void Dispose();

private:
    void Remember();

    Engine::Ref<UnitView> owner;
    std::optional<float> oldSpeed;
};

} // namespace Game::View
