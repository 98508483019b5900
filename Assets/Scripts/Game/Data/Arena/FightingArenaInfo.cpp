/*
 * Finds the mode of an arena by location and mode id, and checks the authored modes. The lookup
 * and the check share TryGet, which compares both ids by address, so they agree on what counts as
 * present.
 */
#include "Game/Data/Arena/FightingArenaInfo.h"

#include "Core/Trade/IMoney.h"
#include "Game/Data/Check/Rules.h"

namespace Game::Data {

const FightingArenaModeInfo* FightingArenaInfo::TryGet(const LocationId* locationId, const ArenaModeId* modeId) const {
    const auto found = std::ranges::find_if(arenaModsInfo, [&](const FightingArenaModeInfo& mode) {
        return mode.LocationId() == locationId && mode.ModeId() == modeId;
    });
    // Points into arenaModsInfo, so it is good only while that vector stays unchanged. If two
    // entries have the same pair of ids, the first wins.
    return found == arenaModsInfo.end() ? nullptr : &*found;
}

// Goes through all locations rather than through the authored entries, so that a location without
// a single entry is reported too.
void FightingArenaInfo::Check(Engine::Complaints& complaints) const {
    for (const ArenaModeId* const mode : ArenaModeIds::All())
        CheckText(complaints, mode->ToLocalizationId(), mode->ToString());
    // An arena falls back to it when its last herald leaves.
    for (const LocationId* const location : LocationIds::All())
        if (!TryGet(location, ArenaModeIds::TryGet("Off")))
            complaints.Add("{0}: the arena needs a mode Off", *location);
}

void ArenaButtonColor::Describe(Engine::Description<ArenaButtonColor>& d) {
    d.Authored<&ArenaButtonColor::shadowColor, &ArenaButtonColor::gradient>();
}

void FightingArenaModeInfo::Describe(Engine::Description<FightingArenaModeInfo>& d) {
    d.Authored<&FightingArenaModeInfo::locationId, &FightingArenaModeInfo::modeId, &FightingArenaModeInfo::money,
               &FightingArenaModeInfo::incomeRate, &FightingArenaModeInfo::usage>();
}

void FightingArenaInfo::Describe(Engine::Description<FightingArenaInfo>& d) {
    d.Bases<Asset>();
    d.Authored<&FightingArenaInfo::arenaModsInfo, &FightingArenaInfo::activeButton, &FightingArenaInfo::inactiveButton,
               &FightingArenaInfo::nonInteractable, &FightingArenaInfo::arenaJobId>();
}

} // namespace Game::Data
