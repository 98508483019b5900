#include "Game/Data/Check/CheckedContent.h"
#include "engine/scene/ObjectRecord.h"

#include <map>
#include <set>

namespace Game::Data {

static void CheckComponents(CheckedContent& c, const Engine::Json& object, const ModuleId& module,
                            LocationId& location) {
    std::set<const ParamId*> excluded;
    if (const Engine::Json* const container = object.Find("ModuleParamsContainer"))
        if (const Engine::Json* const names = container->Find("excludeParams"))
            for (const Engine::Json& name : names->Items())
                excluded.insert(ParamIds::TryGet(name.AsText()));
    for (const auto& row : c.modules->TryGet(&location)->At(&module))
        for (const ModuleInfo::Grade& grade : row->grades) {
            if (grade.TryGet(ParamIds::UpgradeDuration()) && !object.Find("ConstructableModule"))
                c.Report("{0}: {1} takes time to build and needs a ConstructableModule", location, module);
            for (const UnitsGroup* const group : UnitsGroups::All())
                if (group->capacityParam && grade.after.TryGet(group->capacityParam) &&
                    object.Find("ModuleParamsContainer") && !excluded.contains(group->capacityParam))
                    c.Report("{0}: {1} must exclude {2} from its ModuleParamsContainer, or keeps it from the location",
                             location, module, *group->capacityParam);
        }
}

static void CheckObject(CheckedContent& c, const Engine::Json& object, const ModuleId* parent,
                        std::map<const ModuleId*, const ModuleId*>& parents, LocationId& location) {
    if (const Engine::Json* const view = object.Find("ModuleView")) {
        const Engine::Json* const id = view->Find("id");
        const ModuleId* const module = id ? ModuleIds::TryGet(id->AsText()) : nullptr;
        if (!module) {
            c.Report("{0}: a ModuleView without the id of a module", location);
            return;
        }
        if (!c.modules->TryGet(&location, module, 0))
            c.Report("{0}: {1} stands in the scene, but not in the table of modules", location, *module);
        else
            CheckComponents(c, object, *module, location);
        // Modules are made kind by kind: one whose parent isn't there yet would fall to the Root.
        if (const auto [known, isNew] = parents.emplace(module, parent); !isNew && known->second != parent)
            c.Report("{0}: {1} stands below {2} and below {3}, but each kind may have only one above it", location,
                     *module, *known->second, *parent);
        parent = module;
    }
    if (const Engine::Json* const kids = object.Find("kids"))
        for (const Engine::Json& kid : kids->Items())
            CheckObject(c, kid, parent, parents, location);
}

// The modules of a scene, by the records of its objects.
void CheckScene(CheckedContent& c, LocationId& location) {
    const std::string file = "Scenes/" + location.Name();
    if (!Engine::ObjectRecords::Exists(file))
        return;
    std::map<const ModuleId*, const ModuleId*> parents;
    CheckObject(c, *Engine::ObjectRecords::Load(file), ModuleIds::Root(), parents, location);
    for (const auto& unit : c.units->Get(&location))
        if (!parents.contains(unit->HomeModuleId()))
            c.Report("{0} has no {1} in its scene, the home of {2}", location, *unit->HomeModuleId(), *unit->unit);
}

} // namespace Game::Data
