/*
 * Counts a location's items by name and remembers the name of the food it serves. AddItem makes an
 * entry on demand and RemoveItem drops it with the last piece, so Count reads a missing entry as
 * 0.
 */
#include "Game/Data/Items/ItemsRecord.h"

namespace Game::Data {

ItemsRecord::ItemsRecord() {
    if (!ItemIds::All().empty())
        servingName.Restore(ItemIds::All().front()->Name());
}

std::vector<std::pair<std::string, int>> ItemsRecord::Items() const {
    std::vector<std::pair<std::string, int>> counts;
    for (const auto& [name, count] : items)
        counts.emplace_back(name, count->Value());
    return counts;
}

int ItemsRecord::Count(const ItemId& item) const {
    const auto count = items[item.Name()];
    return count ? count->Value() : 0;
}

void ItemsRecord::AddItem(const ItemId& item) {
    const auto count = items.GetOrAdd(item.Name());
    count->Set(count->Value() + 1);
}

bool ItemsRecord::RemoveItem(const ItemId& item) {
    const auto count = items[item.Name()];
    // Takes in the missing entry too: Remove's result is then the answer. A count of 2 goes down
    // to 1 below, while a count of 1 loses its entry.
    if (!count || count->Value() <= 1)
        return items.Remove(item.Name());
    count->Set(count->Value() - 1);
    return true;
}

bool ItemsRecord::Clear(const ItemId& item) {
    return Count(item) >= 1 && items.Remove(item.Name());
}

void ItemsRecord::SetServing(ItemId& item) {
    servingName.Set(item.Name());
    // Raised on each call, even when the same food is set again.
    OnServingChanged(&item);
}

void ItemsRecord::Describe(Engine::Description<ItemsRecord>& d) {
    d.Saved("items", &ItemsRecord::items);
    d.Saved("servingName", &ItemsRecord::servingName).OmitDefault();
}

} // namespace Game::Data
