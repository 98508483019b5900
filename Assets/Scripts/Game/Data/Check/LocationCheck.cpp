/*
 * Judges one location at a time: its modules, then its units, then its jobs, needs and items.
 * CheckLocation runs the three steps in turn on the same CheckedContent, and each adds its lines
 * through Report. The first two share AtStart, which works out what a fresh location has of a
 * parameter, so that a capacity can be held against what must fit into it. The infos that
 * CheckedContent points to must be set before.
 */
#include "Game/Data/Check/CheckedContent.h"
#include "Game/Data/Locations/LocationPlan.h"

#include <map>

namespace Game::Data {

// What a new location has of a parameter: from its Root, and from the modules that stand there from the start.
static double AtStart(const CheckedContent& c, LocationId& location, const ParamId* param) {
    // Effects that don't name the parameter count as 0, so the sum below needs no test of its own.
    const auto given = [param](const ParamEffects& effects) {
        const ParamEffect* const effect = effects.TryGet(param);
        return effect ? effect->value : 0;
    };
    // The Root counts with the 'before' of its first grade, the other modules with the 'after' of
    // theirs. If the Root gives 2 and one module at initial level 1 gives 3, the result is 5.
    double value = given(c.modules->GetRoot(&location)->GetGrade(0).before);
    std::vector<ModuleDescriptor> owned{{ModuleIds::Root(), 0}};
    for (const PlannedModule& module : ReadLocationPlan(location, *c.locations, *c.modules)) {
        const ModulesInfo::Row row = c.modules->TryGet(&location, module.descriptor.id, module.descriptor.index);
        // A module counts only if its parent was counted earlier, so the order of the plan
        // matters. One at initial level 0 is left out, and whatever hangs below it is left out
        // too.
        if (!row || row->InitialLevel() < 1 || !std::ranges::count(owned, module.parent))
            continue;
        owned.push_back(module.descriptor);
        value += given(row->GetGrade(0).after);
    }
    return value;
}

// Positions count from 0 but the lines count from 1, so position 0 is reported as grade 1. The
// parameters of all effects must be described, since c.Is looks into the description.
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
    // The demands below add up from the Root's first grade, so they can't be worked out without
    // one.
    if (!kinds || !kinds->Contains(ModuleIds::Root())) {
        c.Report("{0} has no Root in the table of modules", location);
        return;
    }
    // A null capacity means that nothing is demanded. A start of 1 is enough, while 0.5 is
    // reported.
    const auto demand = [&](const ParamId* capacity) {
        if (capacity && AtStart(c, location, capacity) < 1)
            c.Report("{0} begins without {1}: its Root must give it, or what stands there from the start", location,
                     *capacity);
    };
    for (const UnitsGroup* const group : UnitsGroups::All())
        demand(group->capacityParam);
    for (const auto& item : c.items->Get(&location))
        demand(item->common.capacityParamId);

    for (const auto& [kind, rows] : *kinds)
        for (const auto& row : rows)
            for (size_t i = 0; i < row->grades.size(); i++)
                CheckGrade(c, *row, i);
}

static void CheckUnits(CheckedContent& c, LocationId& location) {
    // Sums the initial units per group over the whole location, because several kinds of units can
    // share one capacity. The keys are pointers, so the order of the lines made from it isn't
    // fixed.
    std::map<UnitsGroup*, int> initial;
    for (const auto& unit : c.units->Get(&location)) {
        const std::string place = Engine::Format("{0}/{1}", location, *unit->unit);
        // The sums below go through the group, so a unit without one is reported and passed over.
        if (!unit->Group()) {
            c.Report("{0}: no group in UnitsInfo lists it", place);
            continue;
        }
        // Entering and leaving are single events, so they need a parameter that keeps a change;
        // staying needs an Accumulator.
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
        // An amount also counts for the other groups this walk yields, so units of 2 and 3 that
        // share one of them make 5 there. With a capacity of 4 at the start, that group is
        // reported.
        for (UnitsGroup* const group : unit->Group()->EnumerateAscending(true))
            initial[group] += unit->amountInitial;
    }
    for (const auto& [group, amount] : initial)
        if (group->capacityParam && amount > AtStart(c, location, group->capacityParam))
            c.Report("{0} begins with {1} of {2}, but has no room for them", location, amount, *group);
}

static void CheckDay(CheckedContent& c, LocationId& location) {
    if (c.schedule->Get(&location).empty())
        c.Report("{0} has no jobs", location);
    if (c.necessities->GetNecessities(&location).empty())
        c.Report("{0} has no necessities", location);
    // A fatal threshold of 5 with a critical one of 20 passes; 4 and 20 fails, and so does 20 and
    // 20.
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
