/*
 * Makes one module of a location's tree work: it holds parameters, restores and saves them, and
 * turns its level into effects on parameters of its own, of modules above it or of modules named
 * in PostInit. Construction links it to its parent and restores the level; effects begin only with
 * PostInit. After that each change of level runs ApplyGrade, which replaces the effects in force
 * and then updates ownership, and gained ownership passes down to the submodules.
 */
#include "Game/Controller/Modules/ModuleController.h"

#include "Core/Reactive/ReactiveValueCasted.h"
#include "Game/Controller/Params/Param.h"
#include "Game/Controller/Params/ParamAccumulator.h"
#include "Game/Data/Modules/ModulesInfo.h"
#include "Game/Data/Modules/ModulesRecord.h"
#include "Game/Data/Params/ParamsInfo.h"

namespace Game::Controller {

using Data::ParamEffect;
using Data::ParamId;
using Data::ParamIds;

ModuleController::ModuleController(const Data::ModulesInfo& modulesInfo, const Data::ParamsInfo& paramsInfo,
                                   Data::ModulesRecord& saved, std::shared_ptr<const Data::ModuleInfo> info,
                                   Data::ModuleDescriptor descriptor)
    : ModuleState(std::move(info), std::move(descriptor),
                  [this](Data::SpecializationId* const& chosen) {
                      this->saved.SetSpecialization(this->descriptor, *chosen);
                      return chosen;
                  }),
      modulesInfo(modulesInfo), paramsInfo(paramsInfo), saved(saved), source(this->descriptor.ToString()),
      levelParam(std::make_shared<Param>()) {
    level = Core::Cast<int>(*levelParam);
    upgradeDurationRemain = saved.moduleUpgradeDurationRemain[this->descriptor];
    // A module without a saved timer gets one of its own, so the code below needs no null check.
    if (!upgradeDurationRemain)
        upgradeDurationRemain = std::make_shared<Korvane::Helpers::ReactiveValue<float>>();
    isInConstruction = IsUpgrading();
    upgradeDurationRemain->OnChange.AddListener(this, &ModuleController::OnUpgradeDuration);
    isOwned.OnChanged.AddListener(this, &ModuleController::OnOwned);

    const auto chosen = saved.SpecializedModules()[this->descriptor];
    Data::SpecializationId* const chosenId = chosen ? Data::SpecializationIds::TryGet(chosen->Value()) : nullptr;
    // A saved name that is no longer known falls back to None.
    specialization.Restore(chosenId ? chosenId : Data::SpecializationIds::None());
}

ModuleController::ModuleController(ModuleController& parent, std::shared_ptr<const Data::ModuleInfo> info,
                                   Data::ModuleDescriptor descriptor, int initialLevel,
                                   const std::vector<ParamId*>& paramIds)
    : ModuleController(parent.modulesInfo, parent.paramsInfo, parent.saved, std::move(info), std::move(descriptor)) {
    this->parent = &parent;
    submoduleIndex = int(parent.submodules.size());
    parent.submodules.push_back(this);

    // A saved level replaces the initial one in here, before the listener is attached, so
    // restoring it doesn't apply effects yet. If the parameter can't be added, the plain one from
    // the other constructor goes on serving as the level.
    if (TryAddParam(ParamIds::Level(), initialLevel))
        levelParam = params.At(ParamIds::Level());
    level = Core::Cast<int>(*levelParam);
    level->OnChanged.AddListener(this, &ModuleController::ApplyGrade);
    for (ParamId* const id : paramIds)
        TryAddParam(id, 0);
}

void ModuleController::PostInit(const std::vector<ModuleController*>& modules) {
    // Has to be set first, because ApplyGrade finds its targets through it. If the parent isn't
    // owned yet, this module counts as not owned and is applied again by the parent's OnOwned.
    forcedEffectsModules = modules;
    ApplyGrade();
}

std::vector<ModuleController*> ModuleController::EnumerateAscending(bool includeSelf) {
    std::vector<ModuleController*> modules;
    for (ModuleController* module = includeSelf ? this : parent; module; module = module->parent)
        modules.push_back(module);
    return modules;
}

// The list grows while it is walked, level by level, so a module comes before those below it. An
// index is used because adding may move the elements.
std::vector<ModuleController*> ModuleController::EnumerateDescending(bool includeSelf) {
    std::vector<ModuleController*> modules{this};
    for (size_t i = 0; i < modules.size(); ++i)
        for (ModuleController* const below : modules[i]->submodules)
            modules.push_back(below);
    return {modules.begin() + !includeSelf, modules.end()};
}

// Starts at the parent, so a module doesn't contain itself.
bool ModuleController::Contains(const ModuleController& submodule) const {
    const ModuleController* above = submodule.parent;
    while (above && above != this)
        above = above->parent;
    return above;
}

// Links nothing to the save; TryAddParam does that with Persist before it comes here.
void ModuleController::AddParam(std::shared_ptr<IParam> param) {
    const ParamId* const id = param->Info() ? param->Info()->id : nullptr;
    if (!id || !params.Add(id, std::move(param)).second)
        throw std::invalid_argument(ToString() + " takes only described parameters that it doesn't have yet.");
}

bool ModuleController::TryAddParam(ParamId* id, double initialValue) {
    // A parameter that is already there keeps its value, and the initial value is ignored.
    if (!id || params.Contains(id))
        return false;
    const Data::ParamInfo* const paramInfo = paramsInfo.TryGet(id);
    if (!paramInfo) {
        Engine::Log::Error("No info about param '" + id->ToString() + "'");
        return false;
    }

    std::shared_ptr<IParam> param;
    if (paramInfo->behaviour == Data::ParamBehaviour::Accumulator)
        param = std::make_shared<ParamAccumulator>(paramInfo, initialValue);
    else
        param = std::make_shared<Param>(paramInfo, initialValue);
    if (paramInfo->IsPersistent(modulesInfo.paramsContainerId))
        Persist(id, *param);
    AddParam(std::move(param));
    return true;
}

// A parameter that never changes leaves nothing in the save. Of an accumulator the base is saved: all others contribute
// anew after a start.
void ModuleController::Persist(ParamId* id, IParam& param) {
    const auto savedParams = saved.moduleParams.GetOrAdd(descriptor);
    // Restored before the listener is attached, so loading writes nothing back. The clamp covers a
    // range that has become narrower: a saved 150 becomes 100 when the range now ends there.
    if (const auto value = (*savedParams)[id])
        param.SetBase(param.Info()->range.Clamp(*value));
    param.OnChanged.AddListener(this, [savedParams, id, &param] {
        const double base = param.Base();
        savedParams->GetOrAdd(id, [base] { return std::make_shared<Korvane::Helpers::ReactiveValue<double>>(base); })
            ->Set(base);
    });
}

// Takes the parameter from each forced module that has it, and then from the nearest holder,
// beginning with this module and going up. The search stops there: if both the parent and the root
// have it, the root's isn't reached this way.
std::vector<ModuleController::ReachedParam> ModuleController::FindEffectedParams(const ParamId* id) {
    std::vector<ReachedParam> reached;
    const auto reach = [&](ModuleController& holder) {
        IParam* const param = holder.TryGetParam(id);
        if (param)
            reached.push_back({*param, holder});
        return param != nullptr;
    };
    for (ModuleController* const module : forcedEffectsModules)
        reach(*module);
    ModuleController* nearest = this;
    while (nearest && !reach(*nearest))
        nearest = nearest->parent;
    return reached;
}

// Modules contribute to accumulators only.
void ModuleController::ApplyEffect(const ParamEffect& effect) {
    for (const auto& reached : FindEffectedParams<ParamAccumulator>(effect.param))
        reached.param.AddEffect(source, effect);
}

void ModuleController::RemoveEffect(const ParamEffect& effect) {
    for (const auto& reached : FindEffectedParams<ParamAccumulator>(effect.param))
        reached.param.RemoveEffect(source, effect);
}

// Each reached parameter has to stay in its range and, if it is linked to a capacity, within that:
// with a capacity of 50, a result of 50 passes and 53 doesn't. The capacity is looked for in the
// module that holds the parameter, and a linked one that is missing there refuses the effect. When
// nothing is reached the answer is true.
bool ModuleController::CanApplyEffect(const ParamEffect& effect) {
    return std::ranges::all_of(FindEffectedParams(effect.param), [&](const ReachedParam& reached) {
        // What this module contributes already gives way to the new effect.
        const double next = reached.param.ValueWith(source, effect);
        const Data::ParamInfo& paramInfo = *reached.param.Info();
        if (!paramInfo.range.Contains(next))
            return false;
        const ParamId* const capacityId = paramInfo.TryGet(Data::LinkedParamPurpose::Capacity);
        const IParam* const capacity = reached.holder.TryGetParam(capacityId);
        return !capacityId || (capacity && next <= capacity->Value());
    });
}

// A module that isn't owned adds nothing itself, but its submodules are still asked, as each of
// them checks its own ownership.
std::vector<ParamEffect> ModuleController::GetEffects(const ParamId* id) const {
    std::vector<ParamEffect> effects;
    if (isOwned)
        std::ranges::copy_if(CurrentGrade().after, std::back_inserter(effects),
                             [id](const ParamEffect& effect) { return effect.param == id; });
    for (const ModuleController* const submodule : submodules)
        std::ranges::copy(submodule->GetEffects(id), std::back_inserter(effects));
    return effects;
}

std::vector<ModuleController::ModuleEffect> ModuleController::GetEffectsSinceGrading(int gradeLevel,
                                                                                     bool checkOwned) const {
    // Levels count from 1 and grades from 0, so level 3 reads grade 2. Without checkOwned a caller
    // can ask about a level that isn't built yet; submodules are asked for their present level
    // with the check. Leaving here also leaves out everything below this module.
    if ((checkOwned && *level == 0) || gradeLevel <= 0 || gradeLevel > int(info->grades.size()))
        return {};
    std::vector<ModuleEffect> effects;
    for (const ParamEffect* const effect : info->GetGrade(gradeLevel - 1).SinceGradingEffects())
        effects.push_back({this, effect});
    for (const ModuleController* const submodule : submodules)
        std::ranges::copy(submodule->GetEffectsSinceGrading(*submodule->level, true), std::back_inserter(effects));
    return effects;
}

std::vector<ParamEffect> ModuleController::Accumulate(const std::vector<ModuleEffect>& given) {
    Engine::OrderedMap<const ParamId*, ParamEffect> sums;
    for (const auto& [module, effect] : given) {
        // The first effect on a parameter decides how the others are joined to it: 2 and 3 give 6
        // as multipliers and 5 otherwise. Multipliers and additions for the same parameter
        // therefore shouldn't be mixed in one call.
        const auto [sum, isFirst] = sums.Add(effect->param, *effect);
        if (!isFirst)
            sum->value = sum->isMultiplier ? sum->value * effect->value : sum->value + effect->value;
    }
    std::vector<ParamEffect> effects;
    for (const auto& [id, effect] : sums)
        effects.push_back(effect);
    return effects;
}

// What the module contributes follows from its level and from what is under construction, and from nothing else: so it
// is the same after a restart.
void ModuleController::ApplyGrade() {
    std::vector<ParamEffect> effects;
    const auto add = [&effects](const Data::ParamEffects& part) {
        effects.insert(effects.end(), part.begin(), part.end());
    };
    // A module without a parent is always owned; any other needs a level of at least 1 and an
    // owned parent.
    const bool owned = !parent || (*level >= 1 && parent->isOwned);
    // Applies even while the module isn't owned. At level 2 with a third grade under construction,
    // the list gets the third grade's before, the second's effects since grading, and the third's
    // grading.
    if (IsNextGradeAvailable())
        add(NextGrade().before);
    if (owned && *level > 0)
        for (const ParamEffect* const effect : CurrentGrade().SinceGradingEffects())
            effects.push_back(*effect);
    if (IsNextGradeAvailable() && IsPartOfConstruction())
        add(NextGrade().grading);

    // An old effect is removed only if no new one has the same parameter and the same
    // isMultiplier. Otherwise the new one takes its place under the same source, so the parameter
    // doesn't drop in between.
    const auto previous = std::exchange(effectsInForce, effects);
    for (const ParamEffect& effect : previous)
        if (std::ranges::none_of(effects, [&effect](const ParamEffect& next) {
                return next.param == effect.param && next.isMultiplier == effect.isMultiplier;
            }))
            RemoveEffect(effect);
    for (const ParamEffect& effect : effects)
        ApplyEffect(effect);
    // Comes last because it can call OnOwned, and the submodules should find this module's own
    // effects in place and its new ownership set.
    isOwned.Set(owned);
}

// Goes from the top down and leaves out a submodule at level 0 together with everything below it.
void ModuleController::ApplyBuiltGrades() {
    ApplyGrade();
    for (ModuleController* const submodule : submodules)
        if (*submodule->level > 0)
            submodule->ApplyBuiltGrades();
}

// Those below keep what they contribute when this one is lost, and contribute anew when it is back.
void ModuleController::OnOwned(bool owned) {
    // When a parent rises from level 0 to 1, a child at level 1 becomes owned in its ApplyGrade,
    // which in turn reaches its own submodules.
    if (owned)
        for (ModuleController* const submodule : submodules)
            submodule->ApplyGrade();
}

} // namespace Game::Controller
