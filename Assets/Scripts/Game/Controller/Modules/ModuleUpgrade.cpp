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

} // namespace Game::Controller
