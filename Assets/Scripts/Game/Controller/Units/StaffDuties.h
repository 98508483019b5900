// Which staff nobody can spare at the moment: the last inventor while something is being invented, the herald during
// the show, the last master-at-arms during a training.
#pragma once

#include "engine/runtime/Event.h"

namespace Game::Data {
class UnitsGroup;
}

namespace Game::Controller {

class FightingArenaController;
class ResearchController;
class RoyalMusterController;
class ScheduleController;
class UnitsController;

class StaffDuties final : public Engine::Trackable {
public:
    StaffDuties(const UnitsController& units, ResearchController& research, const FightingArenaController& arena,
                RoyalMusterController& royalMuster, ScheduleController& schedule);

    bool IsNeeded(const Data::UnitsGroup& group) const;
    // Something begins or ends that needs staff.
    Engine::Event<> OnChanged;

private:
    const UnitsController& units;
    const ResearchController& research;
    const FightingArenaController& arena;
    const RoyalMusterController& royalMuster;
};

} // namespace Game::Controller
