/*
 * Keeps the carts of all locations in one authored list and finds them by a scan that compares ids
 * as pointers. Rows go out as shared pointers to const, so no cart is copied. If a location lists
 * the same cart twice, TryGet gives the first and Get gives both.
 */
#include "Game/Data/Items/CartsInfo.h"

namespace Game::Data {

std::vector<CartsInfo::Row> CartsInfo::Get(const LocationId* locationId) const {
    std::vector<Row> found;
    std::ranges::copy_if(carts, std::back_inserter(found),
                         [&](const Row& cart) { return cart->locationId == locationId; });
    return found;
}

CartsInfo::Row CartsInfo::TryGet(const LocationId* locationId, const CartId* cartId) const {
    const auto found = std::ranges::find_if(
        carts, [&](const Row& cart) { return cart->locationId == locationId && cart->id == cartId; });
    return found == carts.end() ? nullptr : *found;
}

void CartInfo::Describe(Engine::Description<CartInfo>& d) {
    d.Authored<&CartInfo::id, &CartInfo::locationId, &CartInfo::icon, &CartInfo::capacity, &CartInfo::activeJobs>();
}

void CartsInfo::Describe(Engine::Description<CartsInfo>& d) {
    d.Bases<Asset>();
    d.Authored<&CartsInfo::carts>();
}

} // namespace Game::Data
