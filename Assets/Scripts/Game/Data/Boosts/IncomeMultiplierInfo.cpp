/*
 * Checks the limits of the authored income multiplier and describes its fields.
 */
#include "Game/Data/Boosts/IncomeMultiplierInfo.h"

#include "engine/runtime/Complaints.h"

namespace Game::Data {

void IncomeMultiplierInfo::Check(Engine::Complaints& complaints) const {
    // Both 1 and 100 are allowed.
    if (durationPartsCount < 1 || durationPartsCount > 100)
        complaints.Add("{0}: durationPartsCount must be from 1 to 100", Name());
    // Less than 1 would shrink what it multiplies; exactly 1 passes and changes nothing.
    if (multiplier < 1)
        complaints.Add("{0}: multiplier must be at least 1", Name());
}

void IncomeMultiplierInfo::Describe(Engine::Description<IncomeMultiplierInfo>& d) {
    d.Bases<Asset>();
    d.Authored<&IncomeMultiplierInfo::durationBase, &IncomeMultiplierInfo::durationPartsCount,
               &IncomeMultiplierInfo::multiplier>();
}

} // namespace Game::Data
