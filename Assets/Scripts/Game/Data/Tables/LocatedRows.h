// Rows of a table in which all rows of one location stand together.
#pragma once

#include "Game/Data/Ids/Ids.h"

namespace Game::Data {

template <class TRow>
using LocatedRows = std::vector<std::shared_ptr<TRow>>;

template <class TRow>
LocatedRows<TRow> RowsOf(const LocatedRows<TRow>& rows, const LocationId* location) {
    LocatedRows<TRow> found;
    std::ranges::copy_if(rows, std::back_inserter(found), [&](const auto& row) { return row->location == location; });
    return found;
}

// Whether rows of another location have followed those of this one. Then no more of them count.
template <class TRow>
bool HasEnded(const LocatedRows<TRow>& rows, const LocationId* location) {
    return !rows.empty() && rows.back()->location != location && !RowsOf(rows, location).empty();
}

// As many rows as before change the old ones in place, so that whoever holds one follows the new table.
template <class TRow>
void ReplaceRows(LocatedRows<TRow>& rows, LocatedRows<TRow> newRows) {
    if (rows.size() != newRows.size()) {
        rows = std::move(newRows);
        return;
    }
    for (size_t i = 0; i < rows.size(); i++)
        *rows[i] = *newRows[i];
}

} // namespace Game::Data
