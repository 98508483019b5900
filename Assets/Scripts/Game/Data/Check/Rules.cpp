/*
 * Answers what several checks ask, from the infos that Info<T>() loads instead of ones handed in.
 * The first three functions return a value and leave the judgement to the caller; CheckIcon and
 * CheckText add the line themselves.
 */
#include "Game/Data/Check/Rules.h"

#include "Game/Data/Locations/LocationPlan.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/Data/Modules/ModulesInfo.h"
#include "engine/runtime/Content.h"
#include "engine/runtime/Program.h"
#include "packages/localization/Localizator.h"

namespace Game::Data {

// A parameter without a description has no behaviour at all, so the answer is false whichever one
// is asked for.
bool Is(const ParamId* param, ParamBehaviour behaviour) {
    const ParamInfo* const info = Info<ParamsInfo>().TryGet(param);
    return info && info->behaviour == behaviour;
}

// Also false without a description, so "not saved" can mean "not described".
bool IsSavedByModules(const ParamId* param) {
    const ParamInfo* const info = Info<ParamsInfo>().TryGet(param);
    return info && info->IsPersistent(Info<ModulesInfo>().paramsContainerId);
}

double AtStart(LocationId& location, const ParamId* param) {
    const auto given = [param](const ParamEffects& effects) {
        const ParamEffect* const effect = effects.TryGet(param);
        return effect ? effect->value : 0;
    };
    const auto& modules = Info<ModulesInfo>();
    // The location must have a Root, since the sum begins with it.
    double value = given(modules.GetRoot(&location)->GetGrade(0).before);
    std::vector<ModuleDescriptor> owned{{ModuleIds::Root(), 0}};
    for (const PlannedModule& module : ReadLocationPlan(location, Info<LocationsInfo>(), modules)) {
        const ModulesInfo::Row row = modules.TryGet(&location, module.descriptor.id, module.descriptor.index);
        // Parents must come earlier in the plan than what hangs on them, or the child isn't
        // counted.
        if (!row || row->InitialLevel() < 1 || !std::ranges::count(owned, module.parent))
            continue;
        owned.push_back(module.descriptor);
        value += given(row->GetGrade(0).after);
    }
    return value;
}

void CheckIcon(Engine::Complaints& complaints, const std::string& icon, const std::string& owner) {
    // The file is read when an Icons is made, so how often that happens is up to Program::Part.
    struct Icons {
        Engine::Json file = Engine::Content::ReadJson("Resources/Interface/Icons.json");
    };
    if (!Engine::Program::Part<Icons>().file.Find("icons")->Find(icon))
        complaints.Add("{0}: there is no icon '{1}'", owner, icon);
}

void CheckText(Engine::Complaints& complaints, const std::string& key, const std::string& owner) {
    if (!Korvane::Localization::Localizator::IsLocalizable(key))
        complaints.Add("{0}: there is no text for '{1}'", owner, key);
}

} // namespace Game::Data
