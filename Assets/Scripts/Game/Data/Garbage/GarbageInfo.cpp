/*
 * Turns the garbage table into shared rows by location and tells what a given amount of garbage
 * does there. OnData builds a fresh list and puts it in place of the old one at the end; TryGet
 * searches that list, and GetEffects picks a grade of the row found.
 */
#include "Game/Data/Garbage/GarbageInfo.h"

#include "Game/Data/Ids/UnitsGroup.h"
#include "Game/Data/Tables/Effects.h"

namespace Game::Data {

ParamEffects GarbageItemInfo::GetEffects(int garbageCount) const {
    if (grades.empty())
        return {};
    // The first match wins, so grades must stand by rising capacity: with 5 and 10, a count of 7
    // takes the second, and 12 falls back to the last.
    const auto covers = [&](const Garde& grade) { return grade.capacity >= garbageCount; };
    const auto found = std::ranges::find_if(grades, covers);
    return found == grades.end() ? grades.back().effects : found->effects;
}

GarbageInfo::Row GarbageInfo::TryGet(const LocationId* location) const {
    const auto found = std::ranges::find(items, location, &GarbageItemInfo::location);
    return found == items.end() ? nullptr : *found;
}

// A location's grades follow each other; its name may be repeated in each of them.
void GarbageInfo::OnData(Korvane::Helpers::TableReader& table) {
    std::vector<std::shared_ptr<GarbageItemInfo>> rows;
    while (table.Next()) {
        LocationId* const location = table.Id<LocationIds>(0);
        if (!location) {
            table.Reject(0, "Unknown location {0}", table.Cell(0));
            // Reads past the rows that continue the rejected one; none of their grades is stored.
            while (table.NextContinues()) {
            }
            continue;
        }
        // The same name directly below goes on with the same row. After another location it starts
        // a second row, which TryGet never reaches because it stops at the first.
        if (rows.empty() || rows.back()->location != location) {
            if (std::ranges::count(rows, location, &GarbageItemInfo::location))
                table.Complain("{0} has garbage further up, only that counts", *location);
            rows.push_back(std::make_shared<GarbageItemInfo>(
                GarbageItemInfo{location, table.Float(1, 1), table.Float(2, 1), table.Float(3, 1), {}}));
        }
        // The row that Next() stopped at holds a grade itself, so it is read before any
        // continuation.
        do
            rows.back()->grades.push_back({table.Int(4), ReadEffects(table, 5)});
        while (table.NextContinues());
    }
    // Copies the pointers instead of moving the vector, since items points to const rows. Rows
    // handed out earlier live on with their holders.
    items.assign(rows.begin(), rows.end());
}

void GarbageInfo::Describe(Engine::Description<GarbageInfo>& d) {
    d.Bases<RemoteData>();
    d.Authored<&GarbageInfo::garbageGeneratorsGroup, &GarbageInfo::garbageCollector,
               &GarbageInfo::cleanDurationParam>();
}

} // namespace Game::Data
