/*
 * Keeps the counts of one cart in step with those of the location: a piece enters both through
 * AddItem and leaves both through TakeItem.
 */
#include "Game/Controller/Items/CartController.h"

#include "Game/Controller/Items/ItemsController.h"
#include "Game/Data/Items/CartsInfo.h"

#include <algorithm>

namespace Game::Controller {

using Data::ItemId;

int CartController::ItemsCount() const {
    int sum = 0;
    for (const auto& [item, count] : items)
        sum += count;
    return sum;
}

bool CartController::IsFull() const {
    // The capacity holds for each kind separately. An empty cart has to be ruled out first, since
    // all_of is true for an empty range.
    return !IsEmpty() && std::ranges::all_of(items, [&](const auto& each) { return each.second >= info->capacity; });
}

bool CartController::AddItem(ItemId* itemId) {
    const int* const count = items.Find(itemId);
    // The cart's own limit comes first, because Add already books the piece in the location.
    if ((count ? *count : 0) >= info->capacity || !itemsController.Add(*itemId))
        return false;
    items[itemId]++;
    OnItemAdded(itemId);
    return true;
}

bool CartController::TakeItem(ItemId* itemId) {
    int* const count = items.Find(itemId);
    if (!count)
        return false;
    // IsEmpty goes by entries, so one with a count of zero would keep Clear running.
    if (--*count == 0)
        items.Remove(itemId);
    itemsController.Remove(*itemId);
    OnItemTaken(itemId);
    return true;
}

void CartController::Clear() {
    while (!IsEmpty())
        TakeItem(items.begin()->first);
}

} // namespace Game::Controller
