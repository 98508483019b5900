#include "Game/Data/Necessities/NecessitiesInfo.h"

#include "Game/Data/Tables/LocatedRows.h"

namespace Game::Data {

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
        if (!location || !param)
            table.Reject(location ? 1 : 0, "Unknown necessity {0}/{1}", table.Cell(0), table.Cell(1));
        else if (HasEnded(rows, location))
            table.Reject(0, "{0} has necessities further up, only those count", *location);
        else
            rows.push_back(std::make_shared<NecessityInfo>(
                NecessityInfo{location, param, table.Float(2), table.Float(3), table.Float(4)}));
    }
    ReplaceRows(necessities, std::move(rows));
}

void NecessitiesInfo::Describe(Engine::Description<NecessitiesInfo>& d) {
    d.Bases<RemoteData>();
    d.Authored<&NecessitiesInfo::processingGroups, &NecessitiesInfo::guardGroup, &NecessitiesInfo::range,
               &NecessitiesInfo::criticalRate, &NecessitiesInfo::criticalIntent, &NecessitiesInfo::fatalIntent,
               &NecessitiesInfo::fatalRemovalJob, &NecessitiesInfo::generationPeriod>();
}

} // namespace Game::Data
