// How much a location holds of each item, and which food it serves.
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "packages/helpers/Reactive/ReactiveDictionary.h"

namespace Game::Data {

class ItemsRecord {
public:
    ItemsRecord();

    std::vector<std::pair<std::string, int>> Items() const;
    int Count(const ItemId& item) const;
    void AddItem(const ItemId& item);
    // Takes one away; false when there is none.
    bool RemoveItem(const ItemId& item);
    // Takes all away; false when there is none.
    bool Clear(const ItemId& item);

    // None when that food no longer exists.
    ItemId* Serving() const { return ItemIds::TryGet(servingName.Value()); }
    void SetServing(ItemId& item);
    Engine::Event<ItemId*> OnServingChanged;

    static void Describe(Engine::Description<ItemsRecord>& d);

private:
    Korvane::Helpers::ReactiveDictionary<std::string, Korvane::Helpers::ReactiveValue<int>> items;
    Korvane::Helpers::ReactiveValue<std::string> servingName;
};

} // namespace Game::Data
