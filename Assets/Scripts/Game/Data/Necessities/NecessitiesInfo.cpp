#include "Game/Data/Necessities/NecessitiesInfo.h"

#include "Game/Data/Tables/LocatedRows.h"
#include "Game/Data/Tables/TableReader.h"

namespace Game::Data {

NecessitiesInfo::Row NecessitiesInfo::TryGet(const LocationId* location, const ParamId* param) const {
    const auto found = std::ranges::find_if(
        necessities, [&](const Row& row) { return row->location == location && row->param == param; });
    return found == necessities.end() ? nullptr : *found;
}

std::vector<NecessitiesInfo::Row> NecessitiesInfo::GetNecessities(const LocationId* location) const {
    return RowsOf(necessities, location);
}

void NecessitiesInfo::OnData(const Korvane::Helpers::Table& table) {
    TableReader reader(*this, table, 1);
    std::vector<Row> rows;
    while (reader.Next()) {
        LocationId* const location = reader.Id<LocationIds>(0);
        ParamId* const param = reader.Id<ParamIds>(1);
        if (!location || !param)
            reader.Reject("Unknown necessity {0}/{1}", reader.Cell(0), reader.Cell(1));
        else if (HasEnded(rows, location))
            reader.Reject("{0} has necessities further up, only those count", *location);
        else
            rows.push_back(std::make_shared<NecessityInfo>(
                NecessityInfo{location, param, reader.Float(2), reader.Float(3), reader.Float(4)}));
    }
    reader.Finish(!rows.empty());
    ReplaceRows(necessities, std::move(rows));
}

void NecessitiesInfo::Describe(Engine::Description<NecessitiesInfo>& d) {
    d.Bases<RemoteData>();
    d.Authored("processingGroups", &NecessitiesInfo::processingGroups);
    d.Authored("guardGroup", &NecessitiesInfo::guardGroup);
    d.Authored("range", &NecessitiesInfo::range);
    d.Authored("criticalRate", &NecessitiesInfo::criticalRate);
    d.Authored("criticalIntent", &NecessitiesInfo::criticalIntent);
    d.Authored("fatalIntent", &NecessitiesInfo::fatalIntent);
    d.Authored("fatalRemovalJob", &NecessitiesInfo::fatalRemovalJob);
    d.Authored("generationPeriod", &NecessitiesInfo::generationPeriod);
}

} // namespace Game::Data
