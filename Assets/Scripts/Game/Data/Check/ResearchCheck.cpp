/*
 * Checks what research opens or improves, and the bonuses of the game. CheckResearch walks all
 * research once and sends each entry by its type to CheckArea or CheckTalent; other types are
 * tested for their name alone. Two sets last for the whole walk, one of names and one of bonuses,
 * so repetitions are found across talents and locations. CheckBonuses walks all bonuses by itself,
 * whether a talent gives them or not.
 */
#include "Game/Data/Bonuses/BonusKinds.h"
#include "Game/Data/Check/CheckedContent.h"
#include "Game/Data/Research/ModuleResearchInfo.h"
#include "Game/Data/Research/ResearchGeneralInfo.h"
#include "Game/Data/Research/TalentResearchInfo.h"

#include <set>

namespace Game::Data {

// Nobody buys such a module, and it stands as soon as it is invented.
static void CheckArea(CheckedContent& c, const ModuleResearchInfo& area, const std::string& place) {
    const ModuleDescriptor module = area.ModuleDescriptor();
    const auto row = c.modules->TryGet(area.LocationId(), module.id, module.index);
    // The tests below read the row, so they can't go on without one.
    if (!row)
        return c.Report("{0}: the location has no such module", place);
    if (row->InitialLevel() > 0)
        c.Report("{0}: the module needs a price, or it stands from the start", place);
    // Only the first grade matters here, as it is the one that is built; the row must have at
    // least one.
    if (row->grades[0].TryGet(ParamIds::UpgradeDuration()))
        c.Report("{0}: the module must take no time to build", place);
}

static void CheckTalent(CheckedContent& c, const TalentResearchInfo& talent, const std::string& place,
                        std::set<const Bonus*>& given) {
    if (talent.Grades().empty())
        c.Report("{0}: a talent needs grades", place);
    // Levels count from 0 for GetDuration but from 1 in the lines: level 0 is reported as level 1.
    // Without grades the loop does nothing, and the line above is the only one.
    for (size_t level = 0; level < talent.Grades().size(); ++level) {
        const TalentGrade& grade = talent.Grades()[level];
        if (talent.GetDuration(int(level)) <= Engine::TimeSpan())
            c.Report("{0}: level {1} takes no time", place, level + 1);
        const ParamEffect* const price = ParamEffects(grade.gradingEffects).TryGet(ParamIds::MoneySoft());
        if (!price || price->value <= 0)
            c.Report("{0}: level {1} needs a price above 0", place, level + 1);
        // Bonuses are compared by address, and the set is shared by all talents. One given at
        // level 1 and again at level 3, or by another talent, is reported at the second place.
        for (const Bonus* const bonus : grade.afterEffects)
            if (!given.insert(bonus).second)
                c.Report("{0}: {1} is given twice, but counts once", place, *bonus);
    }
}

void CheckResearch(CheckedContent& c) {
    std::set<std::string> ids;
    std::set<const Bonus*> given;
    for (const auto& research : c.research->AllResearchInfo()) {
        const std::string place = Engine::Format("{0}, research {1}", *research->LocationId(), research->ResearchId());
        if (!ids.insert(research->ResearchId()).second)
            c.Report("{0}: another one has this name, and they would share its time", place);
        if (const auto* const area = dynamic_cast<const ModuleResearchInfo*>(research.get()))
            CheckArea(c, *area, place);
        if (const auto* const talent = dynamic_cast<const TalentResearchInfo*>(research.get()))
            CheckTalent(c, *talent, place, given);
    }
}

// What a plain parameter gets stays there, and would come again with each start.
void CheckBonuses(CheckedContent& c) {
    for (const Bonus* const bonus : Bonuses::All()) {
        // Null for a bonus that isn't an EffectBonus. The test below reads its effect for the two
        // kinds named there, so a kind added to them must be an EffectBonus as well.
        const auto* const changing = dynamic_cast<const EffectBonus*>(bonus);
        const bool isInLocation =
            dynamic_cast<const ResearchSpeedBonus*>(bonus) || dynamic_cast<const StaffCapacityBonus*>(bonus);
        if (isInLocation && !c.Is(changing->Effect().param, ParamBehaviour::Accumulator))
            c.Report("{0}: {1} keeps what it gets, so it would get it again at each start", *bonus,
                     *changing->Effect().param);
    }
}

} // namespace Game::Data
