/*
 * Compares the modules planned in a location's scene with the table of modules and with the homes
 * of its units, and reports what doesn't fit. CheckScene reads the plan once, hands each module
 * that has a row in the table to CheckModule, and notes the parent of each kind. The homes come
 * last, because the set of kinds is complete only after the whole plan was walked.
 */
#include "Game/Data/Check/CheckedContent.h"
#include "Game/Data/Locations/LocationPlan.h"

#include <map>

namespace Game::Data {

static void CheckModule(CheckedContent& c, LocationId& location, const PlannedModule& module, const ModuleInfo& info) {
    const auto has = [&module](const ParamId* param) { return std::ranges::count(module.params, param) > 0; };
    for (const ModuleInfo::Grade& grade : info.grades) {
        if (grade.TryGet(ParamIds::UpgradeDuration()) && !has(ParamIds::UpgradeDuration()))
            c.Report("{0}: {1} takes time to build and needs a ConstructableModule", location, *module.descriptor.id);
        for (const UnitsGroup* const group : UnitsGroups::All())
            if (grade.after.TryGet(group->capacityParam) && has(group->capacityParam))
                c.Report("{0}: {1} must exclude {2} from its ModuleParamsContainer, or keeps it from the location",
                         location, *module.descriptor.id, *group->capacityParam);
    }
}

void CheckScene(CheckedContent& c, LocationId& location) {
    const std::vector<PlannedModule> plan = ReadLocationPlan(location, *c.locations, *c.modules);
    // An empty plan ends the check without a report, also about the homes of units.
    if (plan.empty())
        return;
    std::map<const ModuleId*, const ModuleId*> parents;
    for (const PlannedModule& module : plan) {
        const ModuleId* const id = module.descriptor.id;
        if (!id) {
            c.Report("{0}: a ModuleView without the id of a module", location);
            continue;
        }
        if (const ModulesInfo::Row row = c.modules->TryGet(&location, id, module.descriptor.index))
            CheckModule(c, location, module, *row);
        else
            c.Report("{0}: {1} stands in the scene, but not in the table of modules", location, *id);
        // Modules are made kind by kind: one whose parent isn't there yet would fall to the Root.
        const ModuleId* const parent = module.parent.id;
        // emplace keeps the first parent of a kind: with A below B and later A below C, the second
        // A is reported.
        if (const auto [known, isNew] = parents.emplace(id, parent); !isNew && known->second != parent)
            c.Report("{0}: {1} stands below {2} and below {3}, but each kind may have only one above it", location, *id,
                     *known->second, *parent);
    }
    // Kinds that lack a row are in the map too, so such a home isn't reported twice.
    for (const auto& unit : c.units->Get(&location))
        if (!parents.contains(unit->HomeModuleId()))
            c.Report("{0} has no {1} in its scene, the home of {2}", location, *unit->HomeModuleId(), *unit->unit);
}

} // namespace Game::Data
