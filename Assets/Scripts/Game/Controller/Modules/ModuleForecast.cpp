#include "Game/Controller/Modules/ModuleForecast.h"

#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Data/Modules/ModulesInfo.h"
#include "Game/Data/Params/ParamsInfo.h"

namespace Game::Controller {

using Data::ParamEffect;
using Data::ParamId;

std::vector<ParamId*> GetBenefits(const ModuleController& module) {
    std::vector<const ModuleController*> whole{&module};
    whole.insert(whole.end(), module.Submodules().begin(), module.Submodules().end());
    std::vector<ParamId*> benefits;
    for (const ModuleController* const part : whole)
        for (const Data::ModuleInfo::Grade& grade : part->Info().grades)
            for (const ParamEffect& effect : grade.after) {
                const Data::ParamInfo* const paramInfo = module.ParamsInfo().TryGet(effect.param);
                if (!paramInfo || std::ranges::count(benefits, effect.param))
                    continue;
                const bool isLessBetter = paramInfo->charge == Data::ParamCharge::Negative;
                if (isLessBetter ? effect.value < 0 : effect.value >= 0)
                    benefits.push_back(effect.param);
            }
    return benefits;
}

double GetFirstGain(const ModuleController& module, const ParamId* id) {
    const std::vector<ParamEffect> given = module.GetEffectsSinceGradingAccumulated(1);
    const auto found = std::ranges::find(given, id, &ParamEffect::param);
    return found == given.end() || found->isMultiplier ? 0 : found->value;
}

std::vector<ParamEffect> GetDemands(ModuleController& module) {
    const std::vector<ParamId*> benefits = GetBenefits(module);
    const Data::ParamEffects& before = module.NextGrade().before;
    std::vector<ParamEffect> demands(before.begin(), before.end());
    for (const ParamEffect& effect : module.GetEffectsSinceGradingAccumulated(1))
        if (!std::ranges::count(benefits, effect.param))
            demands.push_back(effect);
    // Bonuses may have shortened it.
    if (const IParam* const duration = module.TryGetUpgradeDuration())
        for (ParamEffect& demand : demands)
            if (demand.param == Data::ParamIds::UpgradeDuration())
                demand.value = *duration;
    return demands;
}

std::vector<IParam*> FindRequirements(ModuleController& module) {
    std::vector<IParam*> requirements;
    const auto add = [&requirements](IParam* param) {
        if (param && !std::ranges::count(requirements, param))
            requirements.push_back(param);
    };
    for (int grade = 1; grade <= int(module.Info().grades.size()); ++grade)
        for (const auto& given : module.GetEffectsSinceGrading(grade, false))
            for (const auto& reached : module.FindEffectedParams(given.effect->param)) {
                add(&reached.param);
                add(reached.holder.TryGetParam(reached.param.Info()->TryGet(Data::LinkedParamPurpose::Capacity)));
            }
    return requirements;
}

std::vector<ParamPreview> Preview(const ModuleController& module, int level) {
    const Data::ModuleInfo& info = module.Info();
    const Data::ModuleInfo::Grade* const next = level < int(info.grades.size()) ? &info.GetGrade(level) : nullptr;
    std::vector<ParamPreview> lines;
    for (const ParamEffect* const effect : info.GetGrade(level - 1).SinceGradingEffects()) {
        const ParamEffect* const change = next ? next->TryGet(effect->param) : nullptr;
        lines.push_back(
            {effect->param, effect->value, change ? change->value : effect->value, change && change->isMultiplier});
    }
    return lines;
}

ParamPreview PreviewWhole(ModuleController& module, ParamId& param, ModuleController* risingPart) {
    const auto given = [](const ModuleController& part, int level, const ParamId* id) {
        const ParamEffect* const effect = id ? part.Info().GetGrade(level - 1).TryGetSince(id) : nullptr;
        return effect ? effect->value : 0;
    };
    const Data::ParamInfo* const paramInfo = module.ParamsInfo().TryGet(&param);
    const ParamId* const generator = paramInfo ? paramInfo->TryGet(Data::LinkedParamPurpose::Generator) : nullptr;
    std::vector<ModuleController*> whole = module.Submodules();
    whole.push_back(&module);
    double now = 0;
    for (ModuleController* const part : whole)
        if (part->IsOwned())
            now += given(*part, part->Level(), &param) + given(*part, part->Level(), generator);
    double next = now;
    if (risingPart && risingPart->IsNextGradeAvailable())
        next += given(*risingPart, risingPart->Level() + 1, &param) -
                (risingPart->IsOwned() ? given(*risingPart, risingPart->Level(), &param) : 0);
    return {&param, now, next};
}

} // namespace Game::Controller
