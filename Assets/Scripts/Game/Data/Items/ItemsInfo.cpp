/*
 * Reads the item table into a map by location and item, and joins each row with the authored facts
 * that the item has everywhere. OnData fills a new map and moves it into place at the end, so the
 * old rows serve until the table is read. Check goes over the locations and complains about
 * missing items and about capacity parameters that are not among the root's.
 */
#include "Game/Data/Items/ItemsInfo.h"

#include "Game/Data/Check/Rules.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/Data/Tables/Effects.h"

namespace Game::Data {

ParamEffects ItemInfo::Effects() const {
    // Effects of usage come first, then those of creation.
    std::vector<ParamEffect> effects(usage.begin(), usage.end());
    effects.insert(effects.end(), creation.begin(), creation.end());
    return effects;
}

void ItemsInfo::OnData(Korvane::Helpers::TableReader& table) {
    table.SetTitleRows(2);
    const auto readEffects = [&](std::string_view section) {
        std::vector<ParamEffect> effects = ReadEffects(table, section);
        // Effects with a value of 0 are dropped here, so neither list of a row, nor Effects(),
        // contains one.
        std::erase_if(effects, [](const ParamEffect& effect) { return effect.value == 0; });
        return effects;
    };
    decltype(items) newItems;
    while (table.Next()) {
        const auto row = std::make_shared<ItemInfo>();
        row->location = table.Id<LocationIds>(0);
        row->id = table.Id<ItemIds>(1);
        if (!row->location || !row->id) {
            // Points at the column at fault: 0 if the location is unknown, even when the item is
            // too, otherwise 1.
            table.Reject(row->location ? 1 : 0, "Unknown item {0}/{1}", table.Cell(0), table.Cell(1));
            continue;
        }
        row->creation = readEffects("creation");
        row->usage = readEffects("usage");
        // Copied while the table is read, so a later change to common doesn't reach rows already
        // made. An item without an entry there keeps the defaults.
        if (const auto found = std::ranges::find(common, row->id, &ItemCommonInfo::id); found != common.end())
            row->common = *found;
        // Add returns false for a pair of location and item that is already there; the row is
        // reported and reading goes on.
        if (!newItems.Add(row->location, row->id, row))
            table.Reject(1, "{0} with {1}/{2} is duplicated", "ItemInfo", *row->location, *row->id);
    }
    items = std::move(newItems);
}

void ItemCommonInfo::Describe(Engine::Description<ItemCommonInfo>& d) {
    d.Authored<&ItemCommonInfo::id, &ItemCommonInfo::icon, &ItemCommonInfo::actorAnimation,
               &ItemCommonInfo::capacityParamId>();
}

void ItemsInfo::Check(Engine::Complaints& complaints) const {
    for (const auto& location : Info<LocationsInfo>().All()) {
        const std::vector<Row> present = Get(location->id);
        if (present.empty())
            complaints.Add("{0} has no items", *location->id);
        for (const Row& item : present) {
            CheckIcon(complaints, item->common.icon, item->id->ToString());
            const ParamId* const capacity = item->common.capacityParamId;
            // An item without a capacity parameter has nothing to check here. A parameter that
            // several items share is looked up again for each of them.
            if (capacity && !Info<LocationsInfo>().IsRootParamId(capacity))
                complaints.Add("{0} must be among the rootParams: it is how many items a location holds", *capacity);
        }
    }
}

void ItemsInfo::Describe(Engine::Description<ItemsInfo>& d) {
    d.Bases<RemoteData>();
    d.Authored<&ItemsInfo::common>();
}

} // namespace Game::Data
