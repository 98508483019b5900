// What a location can be decorated with, and which of it the player has looked at. The decorators of its modules keep
// what he chose.
#pragma once

#include "engine/runtime/Lifetime.h"

namespace Game::Data {
class DecorationsInfo;
class DecorationsRecord;
} // namespace Game::Data

namespace Game::Controller {

class LocationController;

class DecorationsController final : public Engine::Trackable {
public:
    DecorationsController(const Data::DecorationsInfo& info, Data::DecorationsRecord& slot,
                          LocationController& location)
        : info(info), slot(slot), location(location) {}

    const Data::DecorationsInfo& Info() const { return info; }
    Data::DecorationsRecord& Slot() const { return slot; }
    LocationController& Location() const { return location; }

private:
    const Data::DecorationsInfo& info;
    Data::DecorationsRecord& slot;
    LocationController& location;
};

} // namespace Game::Controller
