// Whatever carries items: a cart, a unit.
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "engine/runtime/OrderedMap.h"

namespace Game::Controller {

class IItemsContainer {
public:
    virtual ~IItemsContainer() = default;

    // How many of each; an item that isn't there has no entry.
    virtual const Engine::OrderedMap<Data::ItemId*, int>& Items() const = 0;
    // False when there is no room for it.
    virtual bool AddItem(Data::ItemId* item) = 0;
    // False when there is none.
    virtual bool TakeItem(Data::ItemId* item) = 0;
};

} // namespace Game::Controller
