/*
 * Turns a location's saved scene into a flat list of modules by walking its tree of objects depth
 * first. Each object with a ModuleView becomes a PlannedModule and the parent of the modules found
 * below it. Its parameters come from other components on the same object; for one of these,
 * OwnParams gathers them from the module's grades. The order of the walk decides both the order of
 * the list and the numbers in the descriptors.
 */
#include "Game/Data/Locations/LocationPlan.h"

#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/Data/Modules/ModulesInfo.h"
#include "engine/scene/ObjectRecord.h"

#include <map>

namespace Game::Data {
namespace {

std::vector<ParamId*> ListedParams(const Engine::Json& component, std::string_view field) {
    std::vector<ParamId*> params;
    if (const Engine::Json* const names = component.Find(field))
        for (const Engine::Json& name : names->Items())
            params.push_back(ParamIds::TryGet(name.AsText()));
    return params;
}

class Reader {
public:
    Reader(LocationId& location, const LocationsInfo& locations, const ModulesInfo& modules)
        : location(location), locations(locations), modules(modules) {}

    void Read(const Engine::Json& object, ModuleDescriptor parent) {
        if (const Engine::Json* const view = object.Find("ModuleView")) {
            const Engine::Json* const id = view->Find("id");
            ModuleId* const kind = id ? ModuleIds::TryGet(id->AsText()) : nullptr;
            // Each kind counts from 0 in the order of the walk, so the second module of a kind
            // gets 1. Modules without a known kind share one count, under null.
            const ModuleDescriptor descriptor{kind, counts[kind]++};
            // The entry gets the old parent, and this module becomes the parent for the kids
            // below. As parent is this call's own copy, siblings of the object still see the old
            // one.
            plan.push_back({descriptor, std::exchange(parent, descriptor), ParamsOf(object, kind)});
        }
        // Objects without a view are walked too, so a module deep inside them gets the nearest
        // module above as its parent.
        if (const Engine::Json* const kids = object.Find("kids"))
            for (const Engine::Json& kid : kids->Items())
                Read(kid, parent);
    }

    std::vector<PlannedModule> plan;

private:
    // What the components beside its view give the module.
    std::vector<ParamId*> ParamsOf(const Engine::Json& object, const ModuleId* kind) const {
        std::vector<ParamId*> params;
        const auto add = [&params](const std::vector<ParamId*>& given) {
            std::ranges::copy(given, std::back_inserter(params));
        };
        if (const Engine::Json* const container = object.Find("ParamsContainer"))
            add(ListedParams(*container, "params"));
        if (const Engine::Json* const container = object.Find("ModuleParamsContainer"))
            if (const ModulesInfo::Row row = modules.TryGet(&location, kind, 0))
                add(OwnParams(*row, locations, ListedParams(*container, "excludeParams")));
        if (object.Find("ConstructableModule"))
            add({ParamIds::UpgradeDuration()});
        if (const Engine::Json* const param = object.Find("ActorAnimationParam"))
            add({ParamIds::TryGet(param->Find("animationParam")->AsText())});
        return params;
    }

    LocationId& location;
    const LocationsInfo& locations;
    const ModulesInfo& modules;
    std::map<const ModuleId*, int> counts;
};

} // namespace

std::vector<PlannedModule> ReadLocationPlan(LocationId& location, const LocationsInfo& locations,
                                            const ModulesInfo& modules) {
    const std::string file = "Scenes/" + location.Name();
    Reader reader(location, locations, modules);
    if (Engine::ObjectRecords::Exists(file))
        reader.Read(*Engine::ObjectRecords::Load(file), {ModuleIds::Root(), 0});
    // The plan is a member of reader, so without the move it would be copied.
    return std::move(reader.plan);
}

std::vector<ParamId*> OwnParams(const ModuleInfo& module, const LocationsInfo& locations,
                                const std::vector<ParamId*>& excluded) {
    std::vector<ParamId*> params;
    // Keeps the order of first appearance: grades that give A, B and then B, C yield A, B, C.
    for (const ModuleInfo::Grade& grade : module.grades)
        for (const ParamEffect& effect : grade.after)
            if (!std::ranges::count(params, effect.param) && !std::ranges::count(excluded, effect.param) &&
                !locations.IsRootParamId(effect.param))
                params.push_back(effect.param);
    return params;
}

} // namespace Game::Data
