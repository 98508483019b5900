// How a module gets from one level to the next: what it costs, and how long it takes.
#include "Core/Trade/MoneyKinds.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Data/Modules/ModulesInfo.h"
#include "Game/Data/Modules/ModulesRecord.h"
#include "Game/Data/Params/MoneyParam.h"
#include "Game/Data/Params/ParamsInfo.h"

namespace Game::Controller {

using Data::ParamEffect;
using Data::ParamId;
using Data::ParamIds;

bool ModuleController::IsNextGradeAvailable() const {
    return *level < int(info->grades.size());
}

void ModuleController::Reset() {
    levelParam->Set(0);
}

void ModuleController::Upgrade() {
    const IParam* const duration = TryGetUpgradeDuration();
    if (duration && duration->Value() > 0)
        upgradeDurationRemain->Set(float(duration->Value()));
    else
        levelParam->Set(levelParam->Value() + 1);
}

void ModuleController::FinishUpgrade() {
    if (*upgradeDurationRemain > 0)
        upgradeDurationRemain->Set(0);
}

IParam* ModuleController::TryGetUpgradeDuration() const {
    return TryGetParam(ParamIds::UpgradeDuration());
}

// Told before the new duration is stored: whoever hears of the risen level still finds the module upgrading.
void ModuleController::OnUpgradeDuration(float before, float now) {
    if (IsUpgradingDuration(before) == IsUpgradingDuration(now))
        return;
    isInConstruction = IsUpgradingDuration(now);
    if (isInConstruction) {
        saved.moduleUpgradeDurationRemain.Add(descriptor, upgradeDurationRemain);
    } else {
        saved.moduleUpgradeDurationRemain.Remove(descriptor);
        levelParam->Set(levelParam->Value() + 1);
    }
    ApplyBuiltGrades();
}

std::shared_ptr<Core::IMoney> ModuleController::TryGetPrice(int priceLevel) const {
    if (priceLevel < 1 || priceLevel > int(info->grades.size()))
        return nullptr;
    std::vector<std::shared_ptr<Core::IMoney>> parts;
    for (const ParamId* const id : modulesInfo.CostParams()) {
        const ParamEffect* const cost = info->GetGrade(priceLevel - 1).grading.TryGet(id);
        const Data::ParamInfo* const paramInfo = paramsInfo.TryGet(id);
        if (cost && paramInfo)
            parts.push_back(std::make_shared<Data::MoneyParam>(*paramInfo, std::abs(cost->value)));
    }
    if (parts.size() > 1)
        return std::make_shared<Core::MoneyComplex>(std::move(parts));
    return parts.empty() ? nullptr : parts.front();
}

std::shared_ptr<Core::IMoney> ModuleController::FinishPrice() const {
    constexpr float SecondsForGem = 12;
    return std::make_shared<Core::MoneyHard>(int(*upgradeDurationRemain / SecondsForGem) + 1);
}

std::vector<ParamId*> ModuleController::GetNextGradeFailures() {
    std::vector<ModuleEffect> effects = GetEffectsSinceGrading(*level + 1, false);
    // What stands in an owned module has taken its places already.
    if (isOwned)
        std::erase_if(effects, [this](const ModuleEffect& effect) { return effect.module != this; });
    std::vector<ParamId*> failures;
    for (const ParamEffect& effect : Accumulate(effects))
        if (!std::ranges::count(modulesInfo.CostParams(), effect.param) && !CanApplyEffect(effect))
            failures.push_back(effect.param);
    return failures;
}

std::vector<IParam*> ModuleController::FindRequirements() {
    std::vector<IParam*> requirements;
    const auto add = [&requirements](IParam* param) {
        if (param && !std::ranges::count(requirements, param))
            requirements.push_back(param);
    };
    for (int grade = 1; grade <= int(info->grades.size()); ++grade)
        for (const ModuleEffect& given : GetEffectsSinceGrading(grade, false))
            for (const ReachedParam& reached : FindEffectedParams(given.effect->param)) {
                add(&reached.param);
                add(reached.holder.TryGetParam(reached.param.Info()->TryGet(Data::LinkedParamPurpose::Capacity)));
            }
    return requirements;
}

std::vector<ParamId*> ModuleController::GetBenefits() const {
    std::vector<const ModuleController*> whole{this};
    whole.insert(whole.end(), submodules.begin(), submodules.end());
    std::vector<ParamId*> benefits;
    for (const ModuleController* const module : whole)
        for (const Data::ModuleInfo::Grade& grade : module->info->grades)
            for (const ParamEffect& effect : grade.after) {
                const Data::ParamInfo* const paramInfo = paramsInfo.TryGet(effect.param);
                if (!paramInfo || std::ranges::count(benefits, effect.param))
                    continue;
                const bool isLessBetter = paramInfo->charge == Data::ParamCharge::Negative;
                if (isLessBetter ? effect.value < 0 : effect.value >= 0)
                    benefits.push_back(effect.param);
            }
    return benefits;
}

double ModuleController::GetFirstGain(const ParamId* id) const {
    const std::vector<ParamEffect> given = GetEffectsSinceGradingAccumulated(1);
    const auto found = std::ranges::find(given, id, &ParamEffect::param);
    return found == given.end() || found->isMultiplier ? 0 : found->value;
}

std::vector<ParamEffect> ModuleController::GetDemands() const {
    const std::vector<ParamId*> benefits = GetBenefits();
    const Data::ParamEffects& before = info->GetGrade(*level).before;
    std::vector<ParamEffect> demands(before.begin(), before.end());
    for (const ParamEffect& effect : GetEffectsSinceGradingAccumulated(1))
        if (!std::ranges::count(benefits, effect.param))
            demands.push_back(effect);
    // Bonuses may have shortened it.
    if (const IParam* const duration = TryGetUpgradeDuration())
        for (ParamEffect& demand : demands)
            if (demand.param == ParamIds::UpgradeDuration())
                demand.value = *duration;
    return demands;
}

std::vector<ModuleController::ParamPreview> ModuleController::Preview(int previewLevel) const {
    const Data::ModuleInfo::Grade& grade = info->GetGrade(previewLevel - 1);
    const Data::ModuleInfo::Grade* const next =
        previewLevel < int(info->grades.size()) ? &info->GetGrade(previewLevel) : nullptr;
    std::vector<ParamPreview> lines;
    for (const Data::ParamEffects* const effects : {&grade.grading, &grade.after})
        for (const ParamEffect& effect : *effects) {
            const ParamEffect* const change = next ? next->TryGet(effect.param) : nullptr;
            lines.push_back(
                {effect.param, effect.value, change ? change->value : effect.value, change && change->isMultiplier});
        }
    return lines;
}

ModuleController::ParamPreview ModuleController::PreviewWhole(ParamId& param,
                                                              const ModuleController* risingPart) const {
    const auto given = [](const ModuleController& module, int gradeLevel, const ParamId* id) {
        const ParamEffect* const effect = id ? module.info->GetGrade(gradeLevel - 1).TryGetSince(id) : nullptr;
        return effect ? effect->value : 0;
    };
    const Data::ParamInfo* const paramInfo = paramsInfo.TryGet(&param);
    const ParamId* const generator = paramInfo ? paramInfo->TryGet(Data::LinkedParamPurpose::Generator) : nullptr;
    std::vector<const ModuleController*> whole(submodules.begin(), submodules.end());
    whole.push_back(this);
    double now = 0;
    for (const ModuleController* const module : whole)
        if (module->isOwned)
            now += given(*module, *module->level, &param) + given(*module, *module->level, generator);
    double next = now;
    if (risingPart && risingPart->IsNextGradeAvailable())
        next += given(*risingPart, *risingPart->level + 1, &param) -
                (risingPart->isOwned ? given(*risingPart, *risingPart->level, &param) : 0);
    return {&param, now, next};
}

} // namespace Game::Controller
