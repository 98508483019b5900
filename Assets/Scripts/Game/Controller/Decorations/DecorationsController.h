// What a location can be decorated with, and which of it the player has looked at. The decorators of its modules keep
// what he chose.
#pragma once

#include "Core/Controller.h"

namespace Game::Data {
class DecorationsInfo;
class DecorationsRecord;
} // namespace Game::Data

namespace Game::Controller {

class LocationController;

class DecorationsController final : public Core::Controller<Data::DecorationsInfo, Data::DecorationsRecord> {
public:
    DecorationsController(Data::DecorationsInfo& info, Data::DecorationsRecord& slot, LocationController& location)
        : Controller(info, slot), location(location) {}

    LocationController& Location() const { return location; }

private:
    LocationController& location;
};

} // namespace Game::Controller
