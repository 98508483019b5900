#include "Game/Data/Items/ItemsInfo.h"

#include "Game/Data/Tables/Effects.h"

namespace Game::Data {

void ItemsInfo::OnData(Korvane::Helpers::TableReader& table) {
    table.SetTitleRows(2);
    const auto readEffects = [&](std::string_view section) {
        std::vector<ParamEffect> effects = ReadEffects(table, section);
        std::erase_if(effects, [](const ParamEffect& effect) { return effect.value == 0; });
        return effects;
    };
    decltype(items) newItems;
    while (table.Next()) {
        const auto row = std::make_shared<ItemInfo>();
        row->location = table.Id<LocationIds>(0);
        row->id = table.Id<ItemIds>(1);
        if (!row->location || !row->id) {
            table.Reject(row->location ? 1 : 0, "Unknown item {0}/{1}", table.Cell(0), table.Cell(1));
            continue;
        }
        row->creation = readEffects("creation");
        row->usage = readEffects("usage");
        if (const auto found = std::ranges::find(common, row->id, &ItemCommonInfo::id); found != common.end())
            row->common = *found;
        if (!newItems.Add(row->location, row->id, row))
            table.Reject(1, "{0} with {1}/{2} is duplicated", "ItemInfo", *row->location, *row->id);
    }
    items = std::move(newItems);
}

void ItemCommonInfo::Describe(Engine::Description<ItemCommonInfo>& d) {
    d.Authored<&ItemCommonInfo::id, &ItemCommonInfo::icon, &ItemCommonInfo::actorAnimation,
               &ItemCommonInfo::capacityParamId>();
}

void ItemsInfo::Describe(Engine::Description<ItemsInfo>& d) {
    d.Bases<RemoteData>();
    d.Authored<&ItemsInfo::common>();
}

} // namespace Game::Data
