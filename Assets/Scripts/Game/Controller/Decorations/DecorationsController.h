// What a location can be decorated with, and which of it the player has looked at. The decorators of its modules keep
// what he chose.
#pragma once

#include "Core/Controller.h"

namespace Game::Data {
struct DecorationGroupInfo;
struct DecorationInfo;
class DecorationsInfo;
class DecorationsRecord;
} // namespace Game::Data

namespace Game::Controller {

class LocationController;
class ModuleController;

class DecorationsController final : public Core::Controller<Data::DecorationsInfo, Data::DecorationsRecord> {
public:
    DecorationsController(Data::DecorationsInfo& info, Data::DecorationsRecord& slot, LocationController& location)
        : Controller(info, slot), location(location) {}

    LocationController& Location() const { return location; }

    // The module whose levels unlock the group's decorations; none when the location doesn't have it.
    ModuleController* Improvable(const Data::DecorationGroupInfo& group) const;
    // Each level unlocks one of every collection.
    bool IsAvailable(const Data::DecorationGroupInfo& group, int position) const;
    int CountAvailable() const;
    // An unlocked one that the player hasn't looked at.
    bool IsNew(const Data::DecorationGroupInfo& group, const Data::DecorationInfo& decoration, int position) const;
    bool HasNews(const Data::DecorationGroupInfo& group) const;

private:
    LocationController& location;
};

} // namespace Game::Controller
