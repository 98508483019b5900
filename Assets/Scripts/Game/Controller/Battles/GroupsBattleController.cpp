#include "Game/Controller/Battles/GroupsBattleController.h"

#include "Game/Controller/Necessities/NecessitiesController.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Ids/UnitsGroup.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/Data/Units/UnitState.h"

namespace Game::Controller {

GroupsBattleController::GroupsBattleController(UnitsController& units, const NecessitiesController& necessities,
                                               const Data::UnitsGroup& aggressor, const Data::UnitsGroup& defender,
                                               const UnitController* challenger)
    : units(units), necessities(necessities),
      challenger(challenger), aggressor{aggressor, {}, false, {}}, defender{defender, {}, false, {}} {
    units.OnUnitRemoved.AddListener(this, &GroupsBattleController::SetUnitLost);
}

void GroupsBattleController::PostBattleStart() {
    if (UnitsOf(defender).empty())
        outcome.Set(&aggressor.group);
}

auto GroupsBattleController::SideOf(const UnitController& unit) -> Side* {
    const Data::UnitsGroup& group = *unit.Info().Group();
    if (group.IsWithin(aggressor.group))
        return !challenger || challenger == &unit ? &aggressor : nullptr;
    return group.IsWithin(defender.group) ? &defender : nullptr;
}

// Who has collapsed waits for the doctor in peace. Who collapses in the middle of it fights on.
bool GroupsBattleController::IsBattling(const UnitController& unit) const {
    const Side* const side = const_cast<GroupsBattleController*>(this)->SideOf(unit);
    return side && (side->fighters.contains(&unit) || !necessities.IsFatalUnit(unit));
}

void GroupsBattleController::AddParticipant(const UnitController& unit) {
    if (Side* const side = SideOf(unit)) {
        side->fighters.insert(&unit);
        side->hasJoined = true;
    }
}

// Who cools off isn't there. Who was asked to tea may have left it for the brawl.
std::vector<UnitController*> GroupsBattleController::UnitsOf(const Side& side) const {
    std::vector<UnitController*> present = units.Get(&side.group);
    std::erase_if(present, [&](const UnitController* unit) {
        return !IsBattling(*unit) || units.IsRuntimeOnly(*unit) ||
               (unit->State()->HasModuleExpiration() && !side.fighters.contains(unit));
    });
    return present;
}

std::vector<UnitController*> GroupsBattleController::EnumerateEnemies(const UnitController& unit) const {
    const Side* const side = const_cast<GroupsBattleController*>(this)->SideOf(unit);
    return side ? UnitsOf(side == &aggressor ? defender : aggressor) : std::vector<UnitController*>();
}

// Whoever leaves counts as lost, whether he had joined or not.
void GroupsBattleController::SetUnitLost(UnitController* unit) {
    Side* const side = SideOf(*unit);
    if (!side || HasOutcome())
        return;
    side->fighters.erase(unit);
    side->lost[unit->Info().unit]++;
    if (IsBeaten(aggressor))
        outcome.Set(&defender.group);
    else if (IsBeaten(defender))
        outcome.Set(&aggressor.group);
}

bool GroupsBattleController::IsBeaten(const Side& side) const {
    return side.hasJoined ? side.fighters.empty() : UnitsOf(side).empty();
}

} // namespace Game::Controller
