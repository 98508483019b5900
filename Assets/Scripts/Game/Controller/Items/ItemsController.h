// Counts the items of a location, wherever they are, and lets no more come than it has room for.
#pragma once

#include "engine/runtime/Event.h"

namespace Game::Data {
class ItemId;
class ItemsInfo;
class ItemsRecord;
} // namespace Game::Data

namespace Game::Controller {

class LocationController;

class ItemsController : public Engine::Trackable {
public:
    ItemsController(LocationController& location, const Data::ItemsInfo& info, Data::ItemsRecord& saved)
        : location(location), info(info), saved(saved) {}

    const Data::ItemsInfo& Info() const { return info; }
    // False when the location is full of it.
    bool Add(Data::ItemId& item);
    void Remove(Data::ItemId& item);
    Engine::Event<Data::ItemId*> OnItemAdded, OnItemRemoved;

private:
    LocationController& location;
    const Data::ItemsInfo& info;
    Data::ItemsRecord& saved;
};

} // namespace Game::Controller
