/*
 * Turns the table of units into shared rows, joins each row to the group entry that shows it,
 * answers lookups by location, group and parameter, and checks the authored data for
 * contradictions. OnData builds a complete new set of rows and only then replaces the old one. On
 * the way Present gives each row its group info and a pointer to the matching entry in that
 * group's ids. The authored lists, groupInfos and ignoreParamIds among them, therefore have to be
 * filled before a table is read. Check looks at groups first, then at the rows of each location.
 */
#include "Game/Data/Units/UnitsInfo.h"

#include "Game/Data/Check/Rules.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/Data/Modules/ModulesInfo.h"
#include "Game/Data/Tables/Effects.h"
#include "Game/Data/Units/UnitIncomeMessage.h"
#include "Game/Data/Units/UnitInfo.h"

#include <map>

namespace Game::Data {

// Starts with an empty info, so that rows of kinds that no group lists still have a groupInfo to
// point at: GetTemplates follows that pointer without a test.
UnitsInfo::UnitsInfo() : unknownUnitsGroupInfo(std::make_shared<UnitsGroupInfo>()) {}

std::vector<UnitsInfo::Row> UnitsInfo::Get(const LocationId* location, const UnitsGroup& group) const {
    std::vector<Row> rows = Get(location);
    // Rows without a group are dropped first, which also keeps IsWithin from being called on a
    // null group.
    std::erase_if(rows, [&](const Row& row) { return !row->Group() || !row->Group()->IsWithin(group); });
    return rows;
}

std::shared_ptr<UnitsGroupInfo> UnitsInfo::TryGet(const UnitsGroup* group) const {
    // The first entry for the group wins, in the authored order.
    const auto found = std::ranges::find(groupInfos, group, [](const auto& info) { return info->group; });
    return found == groupInfos.end() ? nullptr : *found;
}

static UnitIncomeMessage* FindMessage(const std::vector<std::shared_ptr<UnitIncomeMessage>>& messages,
                                      const UnitsGroup& group) {
    // The test runs upwards: a message matches when the asked group lies within the message's
    // group, so one message can serve a whole branch. The first match wins, so a message for a
    // subgroup has to be authored before the one for a group above it. Messages without a group
    // are skipped.
    const auto found = std::ranges::find_if(
        messages, [&](const auto& message) { return message->group && group.IsWithin(*message->group); });
    return found == messages.end() ? nullptr : found->get();
}
UnitIncomeMessage* UnitsInfo::TryGetEnterMessage(const UnitsGroup& group) const {
    return FindMessage(unitEnterIncomeMessages, group);
}
UnitIncomeMessage* UnitsInfo::TryGetExitMessage(const UnitsGroup& group) const {
    return FindMessage(unitExitIncomeMessages, group);
}

bool UnitsInfo::IsUnitParamId(const ParamId* param) const {
    const auto isOf = [&](const UnitsGroup* group) { return group->IsGroupParamIdSelf(param); };
    // The common list is tried first; after that one group that claims the parameter as its own is
    // enough.
    return std::ranges::count(unitCommonParams, param) > 0 || std::ranges::any_of(UnitsGroups::All(), isOf);
}

void UnitsInfo::OnData(Korvane::Helpers::TableReader& table) {
    table.SetTitleRows(2);
    const auto readEffects = [&](std::string_view section) {
        std::vector<ParamEffect> effects = ReadEffects(table, section);
        // A zero is dropped only for the parameters in ignoreParamIds. An effect of 0 on another
        // parameter stays in the list, and so does an effect of 5 on an ignored one.
        std::erase_if(effects, [&](const ParamEffect& effect) {
            return effect.value == 0 && std::ranges::count(ignoreParamIds, effect.param) > 0;
        });
        return effects;
    };
    // The word "endless" and numbers above the cap give the same value. With a cap of 100,
    // "endless" and 250 both become 100, while 7 stays 7. Code that tests for an endless span can
    // thus compare with the cap alone.
    const auto readSpan = [&](size_t column, int endless) {
        return table.Cell(column) == "endless" ? endless
                                               : std::min(Engine::ToInt(table.Double(column, endless)), endless);
    };
    // Rows are gathered apart from the current ones, so lookups never meet a half-read table. A
    // rejected row is left out and reading goes on with the next.
    decltype(units) newUnits;
    while (table.Next()) {
        const auto row = std::make_shared<UnitInfo>();
        row->location = table.Id<LocationIds>(0);
        row->unit = table.Id<UnitIds>(1);
        // Both ids must be known before the row goes further: the message about duplicates and
        // CheckUnit dereference them without a test. A row with two bad ids gets only the
        // complaint about its location.
        if (!row->location) {
            table.Reject(0, "Unknown location {0}", table.Cell(0));
            continue;
        }
        if (!row->unit) {
            table.Reject(1, "Unknown unit {0}", table.Cell(1));
            continue;
        }
        row->amountInitial = table.Int(2);
        row->amountMax = table.Int(3);
        row->stayDays = readSpan(4, UnitInfo::EndlessStayDays);
        row->isolationHours = readSpan(5, UnitInfo::LongestIsolationHours);
        row->spawnProbability = table.Float(6);
        row->passiveAbility = table.Cell(7);
        row->enter = readEffects("enter");
        row->exit = readEffects("exit");
        row->stay = readEffects("stay");
        // Needs row->unit, which it compares with the entries of the groups, so it can't come
        // before the ids are read.
        Present(*row);
        if (!newUnits.Add(row->location, row->unit, row))
            table.Reject(1, "{0} with {1}/{2} is duplicated", "UnitInfo", *row->location, *row->unit);
    }
    units = std::move(newUnits);
}

// The last group that lists the kind shows it.
void UnitsInfo::Present(UnitInfo& row) const {
    row.paramsContainerId = paramsContainerId;
    // The fallback is set first and overwritten by a match. A kind that no group lists keeps it,
    // and its idInfo stays as the row was created.
    row.groupInfo = unknownUnitsGroupInfo;
    for (const auto& info : groupInfos)
        for (const UnitsGroupInfo::IdInfo& idInfo : info->ids)
            if (idInfo.unit == row.unit) {
                // Both fields are set together, so the entry belongs to the group beside it.
                // idInfo points into that group's ids: the shared groupInfo keeps the list alive,
                // but adding or removing entries afterwards could leave the pointer dangling.
                row.groupInfo = info;
                row.idInfo = &idInfo;
            }
}

const std::vector<Engine::Template>& UnitInfo::GetTemplates(const UnitId* id) const {
    // The result is a reference, so the empty answer has to outlive the call. The id need not be
    // the row's own kind: the search covers whatever kinds its group lists, and takes the first
    // entry that fits.
    static const std::vector<Engine::Template> none;
    const auto found = std::ranges::find(groupInfo->ids, id, &UnitsGroupInfo::IdInfo::unit);
    return found == groupInfo->ids.end() ? none : found->templates;
}

void UnitIncomeMessage::Describe(Engine::Description<UnitIncomeMessage>& d) {
    d.Bases<IncomeMessage>();
    d.Authored<&UnitIncomeMessage::group>();
}

// Checks how a group's parameters fit together. Faults are added to the complaints and don't end
// the check, so one run can report several for the same group.
static void CheckGroup(UnitsGroup& group, Engine::Complaints& complaints) {
    const auto accumulates = [&](const ParamId* param, bool isNeeded) {
        if (param && isNeeded && !Is(param, ParamBehaviour::Accumulator))
            complaints.Add("{0} of {1} must be an Accumulator", *param, group);
    };
    // Null both when the parameter has no info and when its info links no capacity; the comparison
    // below treats the two alike.
    const auto capacityOf = [](const ParamId* param) -> const ParamId* {
        const ParamInfo* const info = Info<ParamsInfo>().TryGet(param);
        return info ? info->TryGet(LinkedParamPurpose::Capacity) : nullptr;
    };
    accumulates(group.countParam, true);
    accumulates(group.capacityParam, true);
    // Exits need an Accumulator only in a group that has subgroups; a group at the bottom may
    // count them with another behaviour.
    accumulates(group.exitsCountParam, !group.subgroups.empty());
    if (group.exitsCountParam && !IsSavedByModules(group.exitsCountParam))
        complaints.Add("{0} of {1} must be saved by modules", *group.exitsCountParam, group);
    // The links form a chain: the count must name capacityParam as its capacity, and capacityParam
    // must in turn name a Simple parameter as its own. This step is skipped when either end is
    // missing.
    if (group.countParam && group.capacityParam && capacityOf(group.countParam) != group.capacityParam)
        complaints.Add("{0} must link its capacity {1}", *group.countParam, *group.capacityParam);
    if (group.capacityParam && !Is(capacityOf(group.capacityParam), ParamBehaviour::Simple))
        complaints.Add("{0} must link a Simple parameter as its own capacity", *group.capacityParam);
    // Exits are handed up by the parameter of each group on the way.
    if (!group.exitsCountParam && !group.GetExitsCountParamIds(false).empty())
        complaints.Add("{0} needs an exitsCountParam of its own: its exits would be lost at each restart", group);
}

// Checks one row on its own: the parameters its effects change, its home module at that location,
// and its icon.
static void CheckUnit(const UnitInfo& unit, Engine::Complaints& complaints) {
    const std::string place = Engine::Format("{0}/{1}", *unit.location, *unit.unit);
    const auto demand = [&](const ParamEffects& effects, ParamBehaviour behaviour, std::string_view when) {
        for (const ParamEffect& effect : effects)
            if (!Is(effect.param, behaviour))
                complaints.Add("{0}: {1} can't change when a unit {2}, only a parameter that is {3}", place,
                               *effect.param, when, behaviour);
    };
    // Effects of entering and leaving must fall on Simple parameters, those of staying on
    // Accumulators. A row that breaks this gets one complaint for each such effect.
    demand(unit.enter, ParamBehaviour::Simple, "enters");
    demand(unit.exit, ParamBehaviour::Simple, "leaves");
    demand(unit.stay, ParamBehaviour::Accumulator, "stays");
    if (!Info<ModulesInfo>().TryGet(unit.location, unit.HomeModuleId(), 0))
        complaints.Add("{0} has no home there", place);
    CheckIcon(complaints, unit.Icon(), unit.unit->ToString());
}

void UnitsInfo::Check(Engine::Complaints& complaints) const {
    for (UnitsGroup* const group : UnitsGroups::All()) {
        CheckGroup(*group, complaints);
        // Only a group without subgroups must have an entry of its own; a group above others may
        // go unshown.
        if (!TryGet(group) && group->subgroups.empty())
            complaints.Add("{0} isn't shown in UnitsInfo", *group);
    }
    for (const auto& location : Info<LocationsInfo>().All()) {
        // Adds up the initial units for each group that the walk up from a unit's group yields.
        // Two kinds with 3 and 2 initial units that meet in one group count there as 5, so a
        // shared group can be overfull although each kind alone would fit.
        std::map<UnitsGroup*, int> initial;
        for (const Row& unit : Get(location->id)) {
            CheckUnit(*unit, complaints);
            if (!unit->Group())
                complaints.Add("{0}/{1}: no group in UnitsInfo lists it", *location->id, *unit->unit);
            else
                for (UnitsGroup* const group : unit->Group()->EnumerateAscending(true))
                    initial[group] += unit->amountInitial;
        }
        // Groups without a capacityParam have no limit. An exact fit passes: 5 units with room for
        // 5 are fine, 6 bring a complaint.
        for (const auto& [group, amount] : initial)
            if (group->capacityParam && amount > AtStart(*location->id, group->capacityParam))
                complaints.Add("{0} begins with {1} of {2}, but has no room for them", *location->id, amount, *group);
    }
}

// The rows in units are not listed here, as they come from the table through OnData.
void UnitsInfo::Describe(Engine::Description<UnitsInfo>& d) {
    d.Bases<RemoteData>();
    d.Authored<&UnitsInfo::paramsContainerId, &UnitsInfo::unknownUnitsGroupInfo, &UnitsInfo::ignoreParamIds,
               &UnitsInfo::groupInfos, &UnitsInfo::unitCommonParams, &UnitsInfo::unitEnterIncomeMessages,
               &UnitsInfo::unitExitIncomeMessages, &UnitsInfo::unitsHomeModuleOwned>();
}

} // namespace Game::Data
