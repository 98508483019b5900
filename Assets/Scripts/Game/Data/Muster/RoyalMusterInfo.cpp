/*
 * Checks the authored settings of the royal muster and names the fields that its asset provides.
 * Check only collects complaints and goes on after each, so one run shows all that it finds.
 */
#include "Game/Data/Muster/RoyalMusterInfo.h"

#include "Game/Data/Bonuses/Bonus.h"
#include "Game/Data/Check/Rules.h"
#include "Game/Data/Ids/UnitsGroup.h"

namespace Game::Data {

void RoyalMusterInfo::Check(Engine::Complaints& complaints) const {
    // All three start at 0, so an asset in which one was never filled in is reported. One
    // complaint covers them together.
    if (maxRecruitsCount <= 0 || timeConversionRate <= 0 || coachingDuration <= 0)
        complaints.Add("{0}: a muster needs recruits, and time for them and their bonus", Name());
    // Each parameter needs an icon, a name, a description and at least one bonus. The parameter's
    // own name serves as the place in the complaints.
    for (const ParamBonusInfo& given : paramBonusesInfos) {
        const std::string place = given.Id()->ToString();
        CheckIcon(complaints, given.Icon(), place);
        CheckText(complaints, given.Id()->ToLocalizationId(), place);
        CheckText(complaints, given.Id()->ToLocalizationDescriptionId(), place);
        if (given.Bonuses().empty())
            complaints.Add("{0}: the muster has no bonus for it", place);
    }
}

void ParamBonusInfo::Describe(Engine::Description<ParamBonusInfo>& d) {
    d.Authored<&ParamBonusInfo::id, &ParamBonusInfo::bonuses, &ParamBonusInfo::icon>();
}

// Base fields come from Asset, the rest from here. A new field must be added to this list to be
// authored.
void RoyalMusterInfo::Describe(Engine::Description<RoyalMusterInfo>& d) {
    d.Bases<Asset>();
    d.Authored<&RoyalMusterInfo::paramBonusesInfos, &RoyalMusterInfo::moduleId, &RoyalMusterInfo::coachingTimeBonus,
               &RoyalMusterInfo::guestCount, &RoyalMusterInfo::staffId, &RoyalMusterInfo::targetGroup,
               &RoyalMusterInfo::maxRecruitsCount, &RoyalMusterInfo::timeConversionRate,
               &RoyalMusterInfo::coachingDuration>();
}

} // namespace Game::Data
