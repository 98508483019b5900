/*
 * Tests whether the configuration assets load and agree with each other, and returns the problems
 * as lines of text, none if all rules hold. CheckContent makes one ContentCheck and runs it once.
 * Run first goes through the assets, where Keep sorts them into the info fields and OnLog collects
 * what is logged meanwhile. Only if that leaves no problem do the checks of parameters, groups,
 * locations and icons follow, since they read the infos through those fields. All of them add to
 * the same list of lines and go on after a problem where they can.
 */
#include "Game/Data/ContentCheck.h"

#include "Game/Data/Items/ItemsInfo.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/Data/Modules/ModulesInfo.h"
#include "Game/Data/Necessities/NecessitiesInfo.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "Game/Data/Schedule/ScheduleInfo.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/Data/Units/UnitsInfo.h"
#include "engine/runtime/Content.h"
#include "engine/runtime/Format.h"

#include <map>
#include <set>

namespace Game::Data {
namespace {

// One object serves one run: lines is never cleared, so a second Run would begin with the old
// problems and stop at them.
class ContentCheck : public Engine::Trackable {
public:
    // Works in two stages. The first finds the infos and tests names, the second compares the
    // infos with each other and is skipped as soon as the first has left a line.
    std::vector<std::string> Run() {
        // Listening starts before the assets are fetched, so that warnings logged on the way count
        // as problems. It ends before the second stage, whose own log messages are not collected.
        Engine::Log::OnMessage().AddListener(this, &ContentCheck::OnLog);
        try {
            for (const auto& asset : Engine::Assets::All<Engine::Asset>("Infos"))
                Keep(*asset);
            CheckNames<ModuleIds>();
            CheckNames<UnitIds>();
            CheckNames<ParamIds>();
            CheckNames<LocationIds>();
            CheckNames<ItemIds>();
            CheckNames<JobIds>();
        } catch (const std::exception& failure) {
            // A failure becomes one more line, so the caller still gets the problems found before
            // it, and the listener is removed below on this path too.
            Report("{0}", failure.what());
        }
        Engine::Log::OnMessage().RemoveListeners(this);
        // A field is still null if no asset of its class turned up. The second stage uses all of
        // these pointers without another test.
        if (!params || !units || !modules || !locations || !schedule || !necessities || !items)
            Report(
                "Resources/Infos lacks the info of params, units, modules, locations, schedule, necessities or items");
        if (!lines.empty())
            return lines; // what follows needs content that loads

        CheckParams();
        CheckGroups();
        CheckRootParams();
        // Checks that depend on a location run once for each one listed in LocationsInfo, while
        // the icons below are looked up for each id of LocationIds.
        for (const auto& location : locations->All()) {
            CheckModules(*location->id);
            CheckUnits(*location->id);
            CheckDay(*location->id);
        }
        CheckIcons();
        return lines;
    }

private:
    // Problems are collected and not thrown, so that one run can show many of them. The numbers in
    // braces pick the arguments by position, which lets a text use the same one twice.
    template <class... T>
    void Report(std::string_view problem, const T&... arguments) {
        lines.push_back(Engine::Format(problem, arguments...));
    }
    // Entries of level Info and below are no problems. Everything above goes into the list with
    // its text unchanged.
    void OnLog(const Engine::LogEntry& entry) {
        if (entry.level > Engine::LogLevel::Info)
            lines.push_back(entry.text);
    }

    // Offers the asset to each info field. An asset of none of these classes is passed over, and
    // of two assets of the same class the later one stays.
    void Keep(Engine::Asset& asset) {
        // The class to cast to is deduced from the type of the field, so another info needs just a
        // field and a line here, besides the test for null in Run.
        const auto keepAs = [&]<class T>(T*& info) {
            if (auto* const found = dynamic_cast<T*>(&asset))
                info = found;
        };
        keepAs(params);
        keepAs(units);
        keepAs(modules);
        keepAs(locations);
        keepAs(schedule);
        keepAs(necessities);
        keepAs(items);
    }

    // Saved keys divide a name from its number at the first "_", and names are looked up by letters and digits alone.
    template <class TIds>
    void CheckNames() {
        // Holds the lookup forms, not the names as written. The test for clocks below needs the
        // full set: with "park" and "parktime" in it, "park" is reported, whichever came first.
        std::set<std::string> names;
        for (const auto* const id : TIds::All()) {
            if (id->Name().find_first_of("_ ") != std::string::npos)
                Report("{0}: names must hold no '_' and no blank", *id);
            // insert tells whether the form is new: "A-B" and "AB" differ as names, but share
            // their letters and digits, so the second is reported.
            if (!names.insert(Core::ToLookupName(id->Name())).second)
                Report("{0}: another name has the same letters and digits", *id);
        }
        // The slots of locations are named after them, their clocks' slots end in "Time".
        if constexpr (std::is_same_v<TIds, LocationIds>)
            for (const std::string& name : names)
                if (names.contains(name + "time"))
                    Report("{0}Time can't be a location beside {0}", name);
    }

    // Needs a parameter that ParamsInfo describes, as the result of the lookup is used without a
    // test for null.
    bool Is(const ParamId* param, ParamBehaviour behaviour) const {
        return params->TryGet(param)->behaviour == behaviour;
    }
    // Whether a parameter is saved depends on the container that holds it. Here that is the one of
    // the modules, and the parameter must be described, as above.
    bool IsSavedByModules(const ParamId* param) const {
        return params->TryGet(param)->IsPersistent(modules->paramsContainerId);
    }

    void CheckParams() {
        for (const ParamId* const param : ParamIds::All())
            if (!params->TryGet(param))
                Report("{0} isn't described in ParamsInfo: nothing can have it", *param);
        // Run comes here with an empty list, so a line now means a parameter without info, which
        // the rest of this method couldn't look up.
        if (!lines.empty())
            return;
        for (const ParamId* const param : {ParamIds::MoneySoft(), ParamIds::Level(), ParamIds::Merge()}) {
            if (!Is(param, ParamBehaviour::Simple))
                Report("{0} must be Simple: an accumulator would take every price again", *param);
            if (!IsSavedByModules(param))
                Report("{0} must be saved by modules: it would be lost at each restart", *param);
        }
        if (IsSavedByModules(ParamIds::UpgradeDuration()))
            Report("{0} must not be saved: it is built up again at each start", *ParamIds::UpgradeDuration());
        // A link leads from the parameter that owns it, info.id, to the one that serves as its
        // capacity or generator, link.param.
        for (const ParamInfo& info : params->Params())
            for (const LinkedParam& link : info.links) {
                if (!link.param) {
                    Report("{0} has a link to nothing", *info.id);
                    // The tests below look the target up, so a link without one ends here.
                    continue;
                }
                if (IsSavedByModules(link.param))
                    Report("{0} must not be saved: capacities and generators are built up again at each start",
                           *link.param);
                // Here the owner of the link is tested, not its target. For a count that links its
                // capacity, the two tests together demand that neither is saved.
                if (link.purpose == LinkedParamPurpose::Capacity && IsSavedByModules(info.id))
                    Report("{0} must not be saved: its units are counted again at each start", *info.id);
                if (link.purpose == LinkedParamPurpose::Generator && !Is(link.param, ParamBehaviour::Accumulator))
                    Report("{0} generates {1} and must be an Accumulator", *link.param, *info.id);
            }
    }

    // Follows the parameters of each group: the count links to its capacity, and the capacity
    // links to a maximum of its own.
    void CheckGroups() {
        for (UnitsGroup* const group : UnitsGroups::All()) {
            const bool hasSubgroups = !group->subgroups.empty();
            // A parameter that the group doesn't set passes, and so does one whose behaviour
            // doesn't matter for this group.
            const auto accumulates = [&](const ParamId* param, bool isNeeded) {
                if (param && isNeeded && !Is(param, ParamBehaviour::Accumulator))
                    Report("{0} of {1} must be an Accumulator", *param, *group);
            };
            accumulates(group->countParam, true);
            accumulates(group->capacityParam, true);
            // Only a group with subgroups needs an Accumulator here. In a group without them the
            // behaviour of this parameter is left open.
            accumulates(group->exitsCountParam, hasSubgroups);
            if (group->exitsCountParam && !IsSavedByModules(group->exitsCountParam))
                Report("{0} of {1} must be saved by modules", *group->exitsCountParam, *group);
            if (group->countParam && group->capacityParam &&
                params->TryGet(group->countParam)->TryGet(LinkedParamPurpose::Capacity) != group->capacityParam)
                Report("{0} must link its capacity {1}", *group->countParam, *group->capacityParam);
            if (group->capacityParam) {
                // The capacity is an Accumulator itself and so has a capacity too. A missing link
                // and a maximum that isn't Simple give the same report.
                const ParamId* const maximum =
                    params->TryGet(group->capacityParam)->TryGet(LinkedParamPurpose::Capacity);
                if (!maximum || !Is(maximum, ParamBehaviour::Simple))
                    Report("{0} must link a Simple parameter as its own capacity", *group->capacityParam);
            }
            // A group with subgroups may go without an entry in UnitsInfo; one without them must
            // have it.
            if (!units->TryGet(group) && !hasSubgroups)
                Report("{0} isn't shown in UnitsInfo", *group);
            // Exits are handed up by the parameter of each group on the way.
            if (!group->exitsCountParam && !group->GetExitsCountParamIds(false).empty())
                Report("{0} needs an exitsCountParam of its own: its exits would be lost at each restart", *group);
        }
    }

    // A location makes these parameters in this order, each with its generator and its capacity, and never again.
    void CheckRootParams() {
        // Holds the parameters up to and including the current one. If Count links Capacity, the
        // order Capacity, Count is reported, because Capacity is in the set when the links of
        // Count are read. The order Count, Capacity passes.
        std::set<const ParamId*> made;
        for (const ParamId* const param : locations->rootParams) {
            if (!made.insert(param).second)
                Report("{0} stands twice among the rootParams", *param);
            for (const LinkedParam& link : params->TryGet(param)->links)
                if (made.contains(link.param))
                    Report("{0} must stand behind {1} among the rootParams", *link.param, *param);
        }
        for (const UnitsGroup* const group : UnitsGroups::All())
            if (locations->IsRootParamId(group->capacityParam))
                Report("{0} must not be among the rootParams: {1} brings it along", *group->capacityParam,
                       *group->countParam);
        // Optional parameters that aren't set pass, so callers needn't test for null.
        const auto isRoot = [&](const ParamId* param, std::string_view what) {
            if (param && !locations->IsRootParamId(param))
                Report("{0} must be among the rootParams: it is {1}", *param, what);
        };
        isRoot(ParamIds::MoneySoft(), "the location's money");
        isRoot(locations->requirePreviousParamId, "what opens the next location");
        for (const LocationId* const location : LocationIds::All())
            for (const auto& item : items->Get(location))
                isRoot(item->common.capacityParamId, "how many items a location holds");
        for (const UnitsGroup* const group : UnitsGroups::All()) {
            isRoot(group->countParam, "how many units there are");
            isRoot(group->exitsCountParam, "how many units have left");
        }
    }

    // Tests the base values that the Root of a location must supply, then each grade of each row.
    // Without a Root there is nothing to read them from, so the method reports that and leaves.
    void CheckModules(LocationId& location) {
        const auto* const kinds = modules->TryGet(&location);
        if (!kinds || !kinds->Contains(ModuleIds::Root())) {
            Report("{0} has no Root in the table of modules", location);
            return;
        }
        const ParamEffects& base = modules->GetRoot(&location)->GetGrade(0).before;
        // An effect that is missing counts like one that is too small: 0 is reported, 1 passes. A
        // null parameter is no problem.
        const auto hasBase = [&](const ParamId* param) {
            const ParamEffect* const effect = base.TryGet(param);
            if (param && (!effect || effect->value < 1))
                Report("{0}: its Root needs {1} of 1 or more before the first grade", location, *param);
        };
        for (const UnitsGroup* const group : UnitsGroups::All())
            hasBase(group->capacityParam);
        for (const auto& item : items->Get(&location))
            hasBase(item->common.capacityParamId);

        for (const auto& [kind, rows] : *kinds)
            for (const auto& row : rows)
                for (size_t i = 0; i < row->grades.size(); i++)
                    CheckGrade(*row, i);
    }

    // position counts from 0, but the texts count from 1: position 0 is reported as grade 1.
    void CheckGrade(const ModuleInfo& module, size_t position) {
        const ModuleInfo::Grade& grade = module.grades[position];
        const std::string place =
            Engine::Format("{0}/{1} {2}, grade {3}", *module.location, *module.module, module.index, position + 1);
        const auto isCost = [&](const ParamId* param) { return std::ranges::count(modules->CostParams(), param) > 0; };
        // Both sections are tested alike, so a parameter that stands in both can be reported
        // twice.
        for (const ParamEffects* const effects : {&grade.before, &grade.after})
            for (const ParamEffect& effect : *effects)
                if (!Is(effect.param, ParamBehaviour::Accumulator))
                    Report("{0}: {1} isn't an Accumulator, so the effect does nothing", place, *effect.param);
        if (grade.TryGetSince(ParamIds::UpgradeDuration()))
            Report("{0}: UpgradeDuration belongs into the section 'before'", place);
        // The first grade may be free. A later one needs at least one cost parameter in its
        // grading, whatever the amount; an empty grading has none and is reported.
        if (position > 0 &&
            std::ranges::none_of(grade.grading, [&](const ParamEffect& effect) { return isCost(effect.param); }))
            Report("{0} costs nothing", place);
    }

    void CheckUnits(LocationId& location) {
        // Sums the units that a location begins with, by group. Each unit counts for all groups
        // that the enumeration from its own group upwards yields, so a group above also sums what
        // begins in the groups below it.
        std::map<UnitsGroup*, int> initial;
        for (const auto& unit : units->Get(&location)) {
            const std::string place = Engine::Format("{0}/{1}", location, *unit->unit);
            if (!unit->Group()) {
                Report("{0}: no group in UnitsInfo lists it", place);
                // The sums need the group, so the other tests of this unit are left out as well.
                continue;
            }
            // Entering and leaving happen once and change a Simple value. Staying lasts, so its
            // effects belong to an Accumulator.
            const auto demand = [&](const ParamEffects& effects, ParamBehaviour behaviour, std::string_view when) {
                for (const ParamEffect& effect : effects)
                    if (!Is(effect.param, behaviour))
                        Report("{0}: {1} can't change when a unit {2}, only a parameter that is {3}", place,
                               *effect.param, when, behaviour);
            };
            demand(unit->enter, ParamBehaviour::Simple, "enters");
            demand(unit->exit, ParamBehaviour::Simple, "leaves");
            demand(unit->stay, ParamBehaviour::Accumulator, "stays");
            // The home must have a row with index 0; rows with other indexes alone don't count.
            if (!modules->TryGet(&location, unit->HomeModuleId(), 0))
                Report("{0} has no home there", place);
            for (UnitsGroup* const group : unit->Group()->EnumerateAscending(true))
                initial[group] += unit->amountInitial;
        }
        const ParamEffects& base = modules->GetRoot(&location)->GetGrade(0).before;
        // With units of 2 and 3 in a group the sum is 5: a capacity of 4 is reported, 5 is just
        // enough. A capacity that the Root lacks is skipped here, since CheckModules looks for it.
        for (const auto& [group, amount] : initial)
            if (const ParamEffect* const capacity = base.TryGet(group->capacityParam);
                capacity && amount > capacity->value)
                Report("{0} begins with {1} of {2}, but has room for {3}", location, amount, *group, capacity->value);
    }

    void CheckDay(LocationId& location) {
        if (schedule->Get(&location).empty())
            Report("{0} has no jobs", location);
        if (necessities->GetNecessities(&location).empty())
            Report("{0} has no necessities", location);
        // Fatal 5 with critical 6 passes; fatal 4, or 5 with critical 5, is reported.
        for (const auto& necessity : necessities->GetNecessities(&location)) {
            // Needs never fall below 5 by themselves.
            if (necessity->thresholdFatal < 5 || necessity->thresholdFatal >= necessity->thresholdCritical)
                Report("{0}/{1}: fatal must be 5 or more, and less than critical", location, *necessity->param);
            // Each group that processes necessities must have the parameter of each necessity, its
            // own or from the groups that the recursive list covers.
            for (const UnitsGroup* const group : necessities->processingGroups)
                if (!std::ranges::count(group->UnitParamIdsRecursive(), necessity->param))
                    Report("{0} needs {1}, but its units don't have it", *group, *necessity->param);
        }
        if (items->Get(&location).empty())
            Report("{0} has no items", location);
    }

    // Looks up each icon that the infos name in the list of Icons.json. The owner is passed as
    // text, so that the report tells where the name was used.
    void CheckIcons() {
        const Engine::Json icons = Engine::Content::ReadJson("Resources/Interface/Icons.json");
        const auto check = [&](const std::string& icon, const std::string& owner) {
            if (!icons.Find("icons")->Find(icon))
                Report("{0}: there is no icon '{1}'", owner, icon);
        };
        for (const ParamInfo& info : params->Params())
            check(info.icon, info.id->ToString());
        for (const LocationId* const location : LocationIds::All()) {
            for (const auto& unit : units->Get(location)) {
                check(unit->Icon(), unit->unit->ToString());
                check(unit->Avatar(), unit->unit->ToString());
            }
            for (const auto& job : schedule->Get(location))
                check(job->Icon(), job->job->ToString());
            for (const auto& item : items->Get(location))
                check(item->common.icon, item->id->ToString());
        }
        // A kind's icon comes from its view with index 0. Only the Root may lack a preview, but if
        // it has one, its icon is tested too.
        for (ModuleId* const module : ModuleIds::All())
            if (const ModulePreview* const preview = modules->TryGetModuleView({module, 0}))
                check(preview->icon, module->ToString());
            else if (module != ModuleIds::Root())
                Report("{0} has no preview in ModulesInfo", *module);
    }

    // Set by Keep and not owned: the assets must stay loaded until Run is done.
    ParamsInfo* params = nullptr;
    UnitsInfo* units = nullptr;
    ModulesInfo* modules = nullptr;
    LocationsInfo* locations = nullptr;
    ScheduleInfo* schedule = nullptr;
    NecessitiesInfo* necessities = nullptr;
    ItemsInfo* items = nullptr;
    // The problems in the order they were found. Run and CheckParams also read it to decide
    // whether to go on.
    std::vector<std::string> lines;
};

} // namespace

// Each call makes a new checker, so no problems carry over from an earlier call.
std::vector<std::string> CheckContent() {
    return Engine::Make<ContentCheck>()->Run();
}

} // namespace Game::Data
