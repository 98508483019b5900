// What modules make and units use, by location: the table Tables/items.tsv.
//
// Rows are shared: who holds one keeps it when a new table arrives.
#pragma once

#include "Game/Data/Params/ParamEffect.h"
#include "Game/Data/Tables/NamedRows.h"
#include "packages/helpers/Tables/RemoteData.h"

namespace Game::Data {

// What an item looks like, wherever it is.
struct ItemCommonInfo {
    ItemId* id = nullptr;
    std::string icon;
    std::string actorAnimation;         // the clip of a unit that handles it
    ParamId* capacityParamId = nullptr; // how many of them a location holds

    static void Describe(Engine::Description<ItemCommonInfo>& d);
};

class ItemInfo {
public:
    ItemId* id = nullptr;
    LocationId* location = nullptr;
    ParamEffects creation, usage; // what making one and using one changes
    ItemCommonInfo common;        // empty for an item that nobody described

    // All that it changes, the usage first.
    ParamEffects Effects() const;
};

class ItemsInfo final : public Korvane::Helpers::RemoteData {
public:
    using Row = std::shared_ptr<ItemInfo>;

    std::vector<Row> Get(const LocationId* location) const { return items.Get(location); }
    // None when the location doesn't know the item.
    Row TryGet(const LocationId* location, const ItemId* item) const { return items.TryGet(location, item); }

    void Check(Engine::Complaints& complaints) const override;
    static void Describe(Engine::Description<ItemsInfo>& d);

protected:
    void OnData(Korvane::Helpers::TableReader& table) override;

private:
    std::vector<ItemCommonInfo> common;
    NamedRows<ItemId, ItemInfo> items;
};

} // namespace Game::Data
