#include "Game/Data/Check/CheckedContent.h"

#include <map>

namespace Game::Data {

static void CheckGrade(CheckedContent& c, const ModuleInfo& module, size_t position) {
    const ModuleInfo::Grade& grade = module.grades[position];
    const std::string place =
        Engine::Format("{0}/{1} {2}, grade {3}", *module.location, *module.module, module.index, position + 1);
    for (const ParamEffects* const effects : {&grade.before, &grade.after})
        for (const ParamEffect& effect : *effects)
            if (!c.Is(effect.param, ParamBehaviour::Accumulator))
                c.Report("{0}: {1} isn't an Accumulator, so the effect does nothing", place, *effect.param);
    if (grade.TryGetSince(ParamIds::UpgradeDuration()))
        c.Report("{0}: UpgradeDuration belongs into the section 'before'", place);
}

static void CheckModules(CheckedContent& c, LocationId& location) {
    const auto* const kinds = c.modules->TryGet(&location);
    if (!kinds || !kinds->Contains(ModuleIds::Root())) {
        c.Report("{0} has no Root in the table of modules", location);
        return;
    }
    const ParamEffects& base = c.modules->GetRoot(&location)->GetGrade(0).before;
    const auto hasBase = [&](const ParamId* param) {
        const ParamEffect* const effect = base.TryGet(param);
        if (param && (!effect || effect->value < 1))
            c.Report("{0}: its Root needs {1} of 1 or more before the first grade", location, *param);
    };
    for (const UnitsGroup* const group : UnitsGroups::All())
        hasBase(group->capacityParam);
    for (const auto& item : c.items->Get(&location))
        hasBase(item->common.capacityParamId);

    for (const auto& [kind, rows] : *kinds)
        for (const auto& row : rows)
            for (size_t i = 0; i < row->grades.size(); i++)
                CheckGrade(c, *row, i);
}

static void CheckUnits(CheckedContent& c, LocationId& location) {
    std::map<UnitsGroup*, int> initial;
    for (const auto& unit : c.units->Get(&location)) {
        const std::string place = Engine::Format("{0}/{1}", location, *unit->unit);
        if (!unit->Group()) {
            c.Report("{0}: no group in UnitsInfo lists it", place);
            continue;
        }
        const auto demand = [&](const ParamEffects& effects, ParamBehaviour behaviour, std::string_view when) {
            for (const ParamEffect& effect : effects)
                if (!c.Is(effect.param, behaviour))
                    c.Report("{0}: {1} can't change when a unit {2}, only a parameter that is {3}", place,
                             *effect.param, when, behaviour);
        };
        demand(unit->enter, ParamBehaviour::Simple, "enters");
        demand(unit->exit, ParamBehaviour::Simple, "leaves");
        demand(unit->stay, ParamBehaviour::Accumulator, "stays");
        if (!c.modules->TryGet(&location, unit->HomeModuleId(), 0))
            c.Report("{0} has no home there", place);
        for (UnitsGroup* const group : unit->Group()->EnumerateAscending(true))
            initial[group] += unit->amountInitial;
    }
    const ParamEffects& base = c.modules->GetRoot(&location)->GetGrade(0).before;
    for (const auto& [group, amount] : initial)
        if (const ParamEffect* const capacity = base.TryGet(group->capacityParam); capacity && amount > capacity->value)
            c.Report("{0} begins with {1} of {2}, but has room for {3}", location, amount, *group, capacity->value);
}

static void CheckDay(CheckedContent& c, LocationId& location) {
    if (c.schedule->Get(&location).empty())
        c.Report("{0} has no jobs", location);
    if (c.necessities->GetNecessities(&location).empty())
        c.Report("{0} has no necessities", location);
    for (const auto& necessity : c.necessities->GetNecessities(&location)) {
        // Needs never fall below 5 by themselves.
        if (necessity->thresholdFatal < 5 || necessity->thresholdFatal >= necessity->thresholdCritical)
            c.Report("{0}/{1}: fatal must be 5 or more, and less than critical", location, *necessity->param);
        for (const UnitsGroup* const group : c.necessities->processingGroups)
            if (!std::ranges::count(group->UnitParamIdsRecursive(), necessity->param))
                c.Report("{0} needs {1}, but its units don't have it", *group, *necessity->param);
    }
    if (c.items->Get(&location).empty())
        c.Report("{0} has no items", location);
}

void CheckLocation(CheckedContent& c, LocationId& location) {
    CheckModules(c, location);
    CheckUnits(c, location);
    CheckDay(c, location);
}

} // namespace Game::Data
