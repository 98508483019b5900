#include "Game/Data/Research/ResearchGeneralInfo.h"

#include "Game/Data/Bonuses/Bonus.h"
#include "Game/Data/Check/Rules.h"
#include "Game/Data/Modules/ModulesInfo.h"
#include "Game/Data/Research/ModuleResearchInfo.h"
#include "Game/Data/Research/TalentResearchInfo.h"

#include <set>

namespace Game::Data {

// Nobody buys such a module, and it stands as soon as it is invented.
static void CheckArea(const ModuleResearchInfo& area, const std::string& place, Engine::Complaints& complaints) {
    CheckText(complaints, area.LocalizeKey(), place);
    CheckText(complaints, area.LocalizeKeyFull(), place);
    for (const std::string& teaser : area.Teasers())
        CheckText(complaints, teaser, place);
    for (const RequiredModuleInfo& required : area.RequiredModulesInfo())
        CheckIcon(complaints, required.spriteName, place);
    const ModuleDescriptor module = area.ModuleDescriptor();
    const auto row = Info<ModulesInfo>().TryGet(area.LocationId(), module.id, module.index);
    if (!row)
        return complaints.Add("{0}: the location has no such module", place);
    if (row->InitialLevel() > 0)
        complaints.Add("{0}: the module needs a price, or it stands from the start", place);
    if (row->grades[0].TryGet(ParamIds::UpgradeDuration()))
        complaints.Add("{0}: the module must take no time to build", place);
}

static void CheckTalent(const TalentResearchInfo& talent, const std::string& place, std::set<const Bonus*>& given,
                        Engine::Complaints& complaints) {
    CheckIcon(complaints, talent.Icon(), place);
    if (talent.Grades().empty())
        complaints.Add("{0}: a talent needs grades", place);
    for (size_t level = 0; level < talent.Grades().size(); ++level) {
        const TalentGrade& grade = talent.Grades()[level];
        if (talent.GetDuration(int(level)) <= Engine::TimeSpan())
            complaints.Add("{0}: level {1} takes no time", place, level + 1);
        const ParamEffects effects(grade.gradingEffects);
        const ParamEffect* const price = effects.TryGet(ParamIds::MoneySoft());
        if (!price || price->value <= 0)
            complaints.Add("{0}: level {1} needs a price above 0", place, level + 1);
        if (grade.afterEffects.empty())
            complaints.Add("{0}: level {1} gives nothing", place, level + 1);
        for (const Bonus* const bonus : grade.afterEffects)
            if (!given.insert(bonus).second)
                complaints.Add("{0}: {1} is given twice, but counts once", place, *bonus);
    }
}

void ResearchGeneralInfo::Check(Engine::Complaints& complaints) const {
    for (const ResearchGroupInfo& group : groupsInfo)
        CheckIcon(complaints, group.icon, group.researchGroup->ToString());
    std::set<std::string> ids;
    std::set<const Bonus*> given;
    for (const auto& research : allResearchInfo) {
        const std::string place = Engine::Format("{0}, research {1}", *research->LocationId(), research->ResearchId());
        if (!ids.insert(research->ResearchId()).second)
            complaints.Add("{0}: another one has this name, and they would share its time", place);
        if (const auto* const area = dynamic_cast<const ModuleResearchInfo*>(research.get()))
            CheckArea(*area, place, complaints);
        if (const auto* const talent = dynamic_cast<const TalentResearchInfo*>(research.get()))
            CheckTalent(*talent, place, given, complaints);
    }
}

} // namespace Game::Data
