#include "Game/View/Locations/SceneCheck.h"

#include "Game/Data/Check/Rules.h"
#include "Game/Data/Ids/UnitsGroup.h"
#include "Game/Data/Locations/LocationPlan.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/Data/Modules/ModulesInfo.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/Data/Units/UnitsInfo.h"

#include <map>

namespace Game::View {

using namespace Data;

static void CheckModule(Engine::Complaints& complaints, const LocationId& location, const PlannedModule& module,
                        const ModuleInfo& info) {
    const auto has = [&module](const ParamId* param) { return std::ranges::count(module.params, param) > 0; };
    for (const ModuleInfo::Grade& grade : info.grades) {
        if (grade.TryGet(ParamIds::UpgradeDuration()) && !has(ParamIds::UpgradeDuration()))
            complaints.Add("{0}: {1} takes time to build and needs a ConstructableModule", location,
                           *module.descriptor.id);
        for (const UnitsGroup* const group : UnitsGroups::All())
            if (grade.after.TryGet(group->capacityParam) && has(group->capacityParam))
                complaints.Add(
                    "{0}: {1} must exclude {2} from its ModuleParamsContainer, or keeps it from the location", location,
                    *module.descriptor.id, *group->capacityParam);
    }
}

static void CheckScene(Engine::Complaints& complaints, LocationId& location) {
    const std::vector<PlannedModule> plan = ReadLocationPlan(location, Info<LocationsInfo>(), Info<ModulesInfo>());
    if (plan.empty())
        return;
    std::map<const ModuleId*, const ModuleId*> parents;
    for (const PlannedModule& module : plan) {
        const ModuleId* const id = module.descriptor.id;
        if (!id) {
            complaints.Add("{0}: a ModuleView without the id of a module", location);
            continue;
        }
        if (const ModulesInfo::Row row = Info<ModulesInfo>().TryGet(&location, id, module.descriptor.index))
            CheckModule(complaints, location, module, *row);
        else
            complaints.Add("{0}: {1} stands in the scene, but not in the table of modules", location, *id);
        // Modules are made kind by kind: one whose parent isn't there yet would fall to the Root.
        const ModuleId* const parent = module.parent.id;
        if (const auto [known, isNew] = parents.emplace(id, parent); !isNew && known->second != parent)
            complaints.Add("{0}: {1} stands below {2} and below {3}, but each kind may have only one above it",
                           location, *id, *known->second, *parent);
    }
    for (const auto& unit : Info<UnitsInfo>().Get(&location))
        if (!parents.contains(unit->HomeModuleId()))
            complaints.Add("{0} has no {1} in its scene, the home of {2}", location, *unit->HomeModuleId(),
                           *unit->unit);
}

void CheckScenes(Engine::Complaints& complaints) {
    for (const auto& location : Info<LocationsInfo>().All())
        CheckScene(complaints, *location->id);
}

} // namespace Game::View
