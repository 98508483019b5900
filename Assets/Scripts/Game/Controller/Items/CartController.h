// A cart with food or linen. What it holds counts in the location, too.
#pragma once

#include "Game/Controller/Items/IItemsContainer.h"
#include "engine/runtime/Event.h"

#include <memory>

namespace Game::Data {
struct CartInfo;
}

namespace Game::Controller {

class ItemsController;

class CartController final : public Engine::Trackable, public IItemsContainer {
public:
    CartController(std::shared_ptr<const Data::CartInfo> info, ItemsController& itemsController)
        : info(std::move(info)), itemsController(itemsController) {}

    const Data::CartInfo& Info() const { return *info; }
    const Engine::OrderedMap<Data::ItemId*, int>& Items() const override { return items; }
    // Of all kinds together.
    int ItemsCount() const;
    bool IsEmpty() const { return items.IsEmpty(); }
    // Whether no more comes in of anything that it holds.
    bool IsFull() const;

    // False when the cart or the location is full of it.
    bool AddItem(Data::ItemId* itemId) override;
    bool TakeItem(Data::ItemId* itemId) override;
    void Clear();
    Engine::Event<Data::ItemId*> OnItemAdded, OnItemTaken;

private:
    std::shared_ptr<const Data::CartInfo> info;
    ItemsController& itemsController;
    Engine::OrderedMap<Data::ItemId*, int> items;
};

} // namespace Game::Controller
