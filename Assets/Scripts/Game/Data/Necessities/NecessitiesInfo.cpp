/*
 * Reads from a table which needs the units of a location have, and looks them up by location and
 * parameter. OnData builds the rows, which are shared pointers, and swaps them in at the end.
 * Check compares them with the locations, with the modules that should satisfy them and with the
 * unit groups they apply to, so it relies on the data of LocationsInfo and ModulesInfo.
 */
#include "Game/Data/Necessities/NecessitiesInfo.h"

#include "Game/Data/Check/Rules.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/Data/Modules/ModulesInfo.h"
#include "Game/Data/Tables/Effects.h"
#include "Game/Data/Tables/LocatedRows.h"

namespace Game::Data {

// Searches the rows one by one and returns the first that matches both, or null when there is
// none.
NecessitiesInfo::Row NecessitiesInfo::TryGet(const LocationId* location, const ParamId* param) const {
    const auto found = std::ranges::find_if(
        necessities, [&](const Row& row) { return row->location == location && row->param == param; });
    return found == necessities.end() ? nullptr : *found;
}

std::vector<NecessitiesInfo::Row> NecessitiesInfo::GetNecessities(const LocationId* location) const {
    return RowsOf(necessities, location);
}

void NecessitiesInfo::OnData(Korvane::Helpers::TableReader& table) {
    std::vector<Row> rows;
    while (table.Next()) {
        LocationId* const location = table.Id<LocationIds>(0);
        ParamId* const param = table.Id<ParamIds>(1);
        if (!location || !param) {
            // Points the complaint at column 0 when the location is unknown, otherwise at column
            // 1. The row is left out.
            table.Reject(location ? 1 : 0, "Unknown necessity {0}/{1}", table.Cell(0), table.Cell(1));
            continue;
        }
        // The rows of a location belong together in the table. One that comes after another
        // location's rows draws this complaint but is still added.
        if (HasEnded(rows, location))
            table.Complain("{0} has necessities further up, its units have only those", *location);
        // A cell that yields no effect falls back to a default ParamEffect, so the necessity
        // itself is kept.
        const ParamEffect generation = ReadEffect(table, 2, param).value_or(ParamEffect());
        // The values are matched to the members of NecessityInfo by position, so the order of its
        // members and that of the arguments must change together.
        rows.push_back(std::make_shared<NecessityInfo>(
            NecessityInfo{location, param, float(generation.value), table.Float(3), table.Float(4)}));
    }
    // Up to here the rows were gathered apart, so lookups kept seeing the old ones.
    ReplaceRows(necessities, std::move(rows), &NecessityInfo::param);
}

// Whether some module of the location satisfies the need, at whatever level.
static bool IsServed(const NecessityInfo& necessity) {
    // Only effects in the section after count, as that is what a module gives once the grade is
    // reached. Their size and sign aren't looked at.
    const auto serves = [&](const ModuleInfo::Grade& grade) { return grade.after.TryGet(necessity.param); };
    // A location without modules has nothing that could serve the need, so the result is false.
    if (const ModulesInfo::NamedModules* const kinds = Info<ModulesInfo>().TryGet(necessity.location))
        for (const auto& [kind, modules] : *kinds)
            for (const ModulesInfo::Row& module : modules)
                if (std::ranges::any_of(module->grades, serves))
                    return true;
    return false;
}

void NecessitiesInfo::Check(Engine::Complaints& complaints) const {
    for (const auto& location : Info<LocationsInfo>().All())
        if (GetNecessities(location->id).empty())
            complaints.Add("{0} has no necessities", *location->id);
    for (const Row& necessity : necessities) {
        // Needs never fall below 5 by themselves.
        if (necessity->thresholdFatal < 5 || necessity->thresholdFatal >= necessity->thresholdCritical)
            complaints.Add("{0}/{1}: fatal must be 5 or more, and less than critical", *necessity->location,
                           *necessity->param);
        if (!IsServed(*necessity))
            complaints.Add("{0}/{1}: no module there gives it", *necessity->location, *necessity->param);
        // Each group is compared with each necessity, whatever the location, so one parameter that
        // a group lacks is reported for every row that names it.
        for (const UnitsGroup* const group : processingGroups)
            if (!std::ranges::count(group->UnitParamIdsRecursive(), necessity->param))
                complaints.Add("{0} needs {1}, but its units don't have it", *group, *necessity->param);
    }
}

// The necessities aren't listed, since they come from the table and not from the asset.
void NecessitiesInfo::Describe(Engine::Description<NecessitiesInfo>& d) {
    d.Bases<RemoteData>();
    d.Authored<&NecessitiesInfo::processingGroups, &NecessitiesInfo::guardGroup, &NecessitiesInfo::range,
               &NecessitiesInfo::criticalRate, &NecessitiesInfo::criticalIntent, &NecessitiesInfo::fatalIntent,
               &NecessitiesInfo::fatalRemovalJob, &NecessitiesInfo::generationPeriod>();
}

} // namespace Game::Data
