// The rows of a table by location and by what they describe, both in the order of the table.
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "engine/runtime/OrderedMap.h"

namespace Game::Data {

template <class TId, class TRow>
class NamedRows {
public:
    using Row = std::shared_ptr<TRow>;

    bool IsEmpty() const { return locations.IsEmpty(); }
    // False when the location has such a row already.
    bool Add(const LocationId* location, const TId* id, const Row& row) {
        return locations[location].Add(id, row).second;
    }
    // Empty for a location without rows.
    std::vector<Row> Get(const LocationId* location) const {
        std::vector<Row> rows;
        if (const auto* const named = locations.Find(location))
            for (const auto& [id, row] : *named)
                rows.push_back(row);
        return rows;
    }
    // None when there is no such row.
    Row TryGet(const LocationId* location, const TId* id) const {
        const auto* const named = locations.Find(location);
        const Row* const row = named ? named->Find(id) : nullptr;
        return row ? *row : nullptr;
    }

private:
    Engine::OrderedMap<const LocationId*, Engine::OrderedMap<const TId*, Row>> locations;
};

} // namespace Game::Data
