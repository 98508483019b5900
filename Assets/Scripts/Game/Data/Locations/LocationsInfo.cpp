#include "Game/Data/Locations/LocationsInfo.h"

#include "Game/Data/Tables/TableReader.h"

namespace Game::Data {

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
    return found == all.end() || found + 1 == all.end() ? nullptr : found[1]->id;
}

LocationId* LocationsInfo::TryGetPrevious(const LocationId* next) const {
    const auto found = Find(all, next);
    return found == all.end() || found == all.begin() ? nullptr : found[-1]->id;
}

void LocationsInfo::OnData(const Korvane::Helpers::Table& table) {
    TableReader reader(*this, table, 2);
    ParamId* const required = ParamIds::TryGet(reader.ParamName(7));
    if (!required)
        throw std::invalid_argument("'" + std::string(reader.ParamName(7)) +
                                    "' is no parameter that could open the next location.");
    std::vector<Row> rows;
    while (reader.Next()) {
        const auto row = std::make_shared<LocationInfo>();
        row->id = reader.Id<LocationIds>(0);
        if (!row->id) {
            reader.Reject("Unknown location {0}", reader.Cell(0));
            continue;
        }
        row->moneySoftInitial = reader.Double(1);
        row->moneySoftBaseIncome = reader.Double(2);
        row->guestsGroupPeriod = reader.Int(3);
        row->guestsGroupSize = {reader.Int(4), reader.Int(5, reader.Int(4, 1))};
        row->pricesMultiplier = reader.Double(6, 1);
        row->requirePreviousParamAmount = reader.Int(7);
        row->isListed = Core::To::Bool(reader.Cell(9)).value_or(false);
        if (const Row authored = TryGet(row->id)) {
            row->preview = authored->preview;
            row->teasers = authored->teasers;
        }
        rows.push_back(row);
    }
    reader.Finish(!rows.empty());
    requirePreviousParamId = required;
    all = std::move(rows);
}

void LocationInfo::Describe(Engine::Description<LocationInfo>& d) {
    d.Authored("id", &LocationInfo::id);
    d.Authored("preview", &LocationInfo::preview);
    d.Authored("teasers", &LocationInfo::teasers);
}

void LocationsInfo::Describe(Engine::Description<LocationsInfo>& d) {
    d.Bases<RemoteData>();
    d.Authored("rootParams", &LocationsInfo::rootParams);
    d.Authored("all", &LocationsInfo::all);
}

} // namespace Game::Data
