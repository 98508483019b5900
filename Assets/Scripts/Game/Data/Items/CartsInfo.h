// The carts in which items wait for those who need them, by location.
#pragma once

#include "Game/Data/Ids/CartId.h"
#include "Game/Data/Ids/Ids.h"

#include <memory>

namespace Game::Data {

struct CartInfo {
    CartId* id = nullptr;
    LocationId* locationId = nullptr;
    std::string icon;
    int capacity = 0;               // of each kind of item
    std::vector<JobId*> activeJobs; // it is emptied when the last one ends

    static void Describe(Engine::Description<CartInfo>& d);
};

class CartsInfo final : public Engine::Asset {
public:
    using Row = std::shared_ptr<const CartInfo>;

    // In the order of the file; empty when the location has no carts.
    std::vector<Row> Get(const LocationId* locationId) const;
    // None when the location has no such cart.
    Row TryGet(const LocationId* locationId, const CartId* cartId) const;

    static void Describe(Engine::Description<CartsInfo>& d);

private:
    std::vector<std::shared_ptr<CartInfo>> carts;
};

} // namespace Game::Data
