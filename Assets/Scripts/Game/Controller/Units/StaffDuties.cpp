#include "Game/Controller/Units/StaffDuties.h"

#include "Game/Controller/Arena/FightingArenaController.h"
#include "Game/Controller/Muster/RoyalMusterController.h"
#include "Game/Controller/Research/ResearchController.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Units/UnitsGroupInfo.h"
#include "Game/Data/Units/UnitsInfo.h"

namespace Game::Controller {

StaffDuties::StaffDuties(const UnitsController& units, ResearchController& research,
                         const FightingArenaController& arena, RoyalMusterController& royalMuster,
                         ScheduleController& schedule)
    : units(units), research(research), arena(arena), royalMuster(royalMuster) {
    const auto tell = [this] { OnChanged(); };
    research.OnResearchStart.AddListener(this, tell);
    research.OnResearchEnd.AddListener(this, tell);
    royalMuster.OnMusterEvent.AddListener(this, tell);
    schedule.OnJobStarted.AddListener(this, tell);
    schedule.OnJobFinished.AddListener(this, tell);
}

bool StaffDuties::IsNeeded(const Data::UnitsGroup& group) const {
    using Influence = Data::UnitsGroupInfo::InfluenceType;
    const auto info = units.Info().TryGet(&group);
    const bool isLast = units.Get(&group).size() == 1;
    switch (info ? info->influence : Influence::None) {
    case Influence::None:
        return false;
    case Influence::Research:
        return isLast && research.IsAnyResearching();
    case Influence::Arena:
        return arena.IsArenaWork();
    case Influence::RoyalMuster:
        return isLast && royalMuster.IsCoachingProgress();
    }
    return false;
}

} // namespace Game::Controller
