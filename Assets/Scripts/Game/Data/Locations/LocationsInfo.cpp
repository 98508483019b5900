/*
 * Reads the locations from their table, finds the neighbours of each and checks the authored
 * parameters. The order of the rows is the order of play, so the first row is the start and next
 * and previous are plain steps in the list. OnData gathers a new list beside the old one and swaps
 * it in at the end. Check compares rootParams with the links between parameters, the units' groups
 * and the parameter named in the table's title.
 */
#include "Game/Data/Locations/LocationsInfo.h"

#include "Core/Extensions/To.h"
#include "Game/Data/Check/Rules.h"
#include "Game/Data/Ids/UnitsGroup.h"

#include <set>

namespace Game::Data {

// Gives end() for an unknown id, which callers must rule out before they step to a neighbour.
static auto Find(const std::vector<LocationsInfo::Row>& rows, const LocationId* id) {
    return std::ranges::find(rows, id, [](const LocationsInfo::Row& row) { return row->id; });
}

LocationId* LocationsInfo::InitialLocationId() const {
    return all.empty() ? LocationIds::All().at(0) : all.front()->id;
}

LocationsInfo::Row LocationsInfo::TryGet(const LocationId* id) const {
    const auto found = Find(all, id);
    return found == all.end() ? nullptr : *found;
}

LocationId* LocationsInfo::TryGetNext(const LocationId* previous) const {
    const auto found = Find(all, previous);
    // The test for end() comes first, since end() + 1 would be out of bounds. With rows A, B, C, B
    // gives C, and C gives none.
    return found == all.end() || found + 1 == all.end() ? nullptr : found[1]->id;
}

LocationId* LocationsInfo::TryGetPrevious(const LocationId* next) const {
    const auto found = Find(all, next);
    return found == all.end() || found == all.begin() ? nullptr : found[-1]->id;
}

void LocationsInfo::OnData(Korvane::Helpers::TableReader& table) {
    table.SetTitleRows(2);
    // Index 7 is column 8: its title names the parameter, and the cells below hold the amounts to
    // reach.
    ParamId* const required = ParamIds::TryGet(table.Title(7));
    if (!required)
        throw std::invalid_argument(Engine::Format(
            "'{0}' in row 2, column 8 is no parameter that could open the next location.", table.Title(7)));
    std::vector<Row> rows;
    while (table.Next()) {
        const auto row = std::make_shared<LocationInfo>();
        row->id = table.Id<LocationIds>(0);
        if (!row->id) {
            table.Reject(0, "Unknown location {0}", table.Cell(0));
            continue;
        }
        row->moneySoftInitial = table.Double(1);
        row->moneySoftBaseIncome = table.Double(2);
        row->guestsGroupPeriod = table.Int(3);
        const int smallest = table.Int(4);
        // The default for the upper end depends on the lower cell: with 3 there it is 3, a range
        // of 3 to 3; without a number there it is 1.
        row->guestsGroupSize = {smallest, table.Int(5, Core::To::Int(table.Cell(4)) ? smallest : 1)};
        row->pricesMultiplier = table.Double(6, 1);
        row->requirePreviousParamAmount = table.Int(7);
        row->isListed = table.Read(9, Core::To::Bool, "true or false").value_or(false);
        // The table brings no preview or teasers, so they are carried over from the row held until
        // now. That needs the old list to be still in place, so it must not be replaced before the
        // loop ends.
        if (const Row authored = TryGet(row->id)) {
            row->preview = authored->preview;
            row->teasers = authored->teasers;
        }
        rows.push_back(row);
    }
    // Both change only after the last row, so an exception while reading leaves the old parameter
    // and list together.
    requirePreviousParamId = required;
    all = std::move(rows);
}

void LocationInfo::Describe(Engine::Description<LocationInfo>& d) {
    d.Authored<&LocationInfo::id, &LocationInfo::preview, &LocationInfo::teasers>();
}

// A location makes the rootParams in this order, each with its generator and its capacity, and never again.
void LocationsInfo::Check(Engine::Complaints& complaints) const {
    std::set<const ParamId*> made;
    for (const ParamId* const param : rootParams) {
        if (!made.insert(param).second)
            complaints.Add("{0} stands twice among the rootParams", *param);
        // By now made holds this parameter and those before it. If A stands before B and B links
        // to A, the turn of B complains that A must stand behind it.
        if (const ParamInfo* const info = Info<ParamsInfo>().TryGet(param))
            for (const LinkedParam& link : info->links)
                if (made.contains(link.param))
                    complaints.Add("{0} must stand behind {1} among the rootParams", *link.param, *param);
    }
    const auto isRoot = [&](const ParamId* param, std::string_view what) {
        // A parameter that isn't set passes without a complaint.
        if (param && !IsRootParamId(param))
            complaints.Add("{0} must be among the rootParams: it is {1}", *param, what);
    };
    isRoot(ParamIds::MoneySoft(), "the location's money");
    isRoot(requirePreviousParamId, "what opens the next location");
    for (const UnitsGroup* const group : UnitsGroups::All()) {
        isRoot(group->countParam, "how many units there are");
        isRoot(group->exitsCountParam, "how many units have left");
        if (IsRootParamId(group->capacityParam))
            complaints.Add("{0} must not be among the rootParams: {1} brings it along", *group->capacityParam,
                           *group->countParam);
    }
    for (const Row& location : all)
        for (const std::string& teaser : location->teasers)
            CheckText(complaints, teaser, location->id->ToString());
}

void LocationsInfo::Describe(Engine::Description<LocationsInfo>& d) {
    d.Bases<RemoteData>();
    d.Authored<&LocationsInfo::rootParams, &LocationsInfo::sharedParams, &LocationsInfo::all>();
}

} // namespace Game::Data
