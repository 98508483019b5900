// Rows of a table in which all rows of one location stand together.
#pragma once

#include "Game/Data/Ids/Ids.h"

namespace Game::Data {

template <class TRow>
using LocatedRows = std::vector<std::shared_ptr<TRow>>;

// The first ones of the location, up to the next row of another.
template <class TRow>
LocatedRows<TRow> RowsOf(const LocatedRows<TRow>& rows, const LocationId* location) {
    const auto isHere = [&](const auto& row) { return row->location == location; };
    const auto first = std::ranges::find_if(rows, isHere);
    return {first, std::find_if_not(first, rows.end(), isHere)};
}

// Whether rows of another location have followed those of this one. Then no more of them count.
template <class TRow>
bool HasEnded(const LocatedRows<TRow>& rows, const LocationId* location) {
    return !rows.empty() && rows.back()->location != location && !RowsOf(rows, location).empty();
}

// Rows of before that the new table has, too, take over what it says and stay: so whoever holds one follows it. `id` is
// what tells the rows of a location apart.
template <class TRow, class TId>
void ReplaceRows(LocatedRows<TRow>& rows, LocatedRows<TRow> newRows, TId* TRow::*id) {
    LocatedRows<TRow> known = std::move(rows);
    for (auto& row : newRows) {
        const auto old = std::ranges::find_if(
            known, [&](const auto& each) { return each->location == row->location && (*each).*id == (*row).*id; });
        if (old == known.end())
            continue;
        **old = *row;
        row = *old;
        known.erase(old);
    }
    rows = std::move(newRows);
}

} // namespace Game::Data
