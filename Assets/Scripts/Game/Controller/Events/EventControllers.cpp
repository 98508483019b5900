#include "Core/Time/TimeController.h"
#include "Core/Time/TimeSlot.h"
#include "Game/Controller/Events/RealEventsController.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Locations/LocationsController.h"

namespace Game::Controller {
namespace {

using Engine::DateTime;
using Engine::TimeSpan;

class RelativeScheduleController final : public IScheduleController {
public:
    RelativeScheduleController(const Data::RelativeScheduleInfo& info, Core::TimeController& time)
        : info(info), time(time) {}

    DateTime StartDate() const override {
        return time.Slot().firstSessionStartTime.Value() + info.DelayAfterFirstLaunch();
    }
    DateTime EndDate() const override { return StartDate() + info.Duration(); }
    TimeSpan TimeToStart() const override { return StartDate() - time.Now(); }
    bool IsAvailable() const override { return StartDate() <= time.Now() && time.Now() <= EndDate(); }

    void UpdateTime() override {
        if (hasEnded)
            return;
        if (IsAvailable()) {
            EndTime.Set(EndDate() - time.Now());
            return;
        }
        StartTime.Set(TimeToStart());
        hasEnded = time.Now() > EndDate();
    }

private:
    const Data::RelativeScheduleInfo& info;
    Core::TimeController& time;
    bool hasEnded = false;
};

// The location is the player's as long as the event goes on.
class RealEventLocationController final : public IMechanicController {
public:
    RealEventLocationController(const Data::RealEventLocationInfo& info, LocationsController& locations)
        : id(info.LocationId()), locations(locations) {}

    bool IsEnabled() const override { return locations.IsOwned(id); }
    void Enabled() override { locations.Own(id); }
    void Disabled() override {
        if (IsEnabled())
            locations.Disavow(id);
    }
    void Activated() override { locations.TrySetLocation(id); }
    bool IsActivated() const override {
        const LocationController* const current = locations.CurrentLocation();
        return current && &current->Id() == &id;
    }

private:
    Data::LocationId& id;
    LocationsController& locations;
};

} // namespace

void RegisterEvents() {
    using namespace Data;
    Core::CoupleFactory<IRealEventScheduleInfo, IScheduleController>::Register<RelativeScheduleInfo,
                                                                               RelativeScheduleController>();
    Core::CoupleFactory<IRealEventMechanicInfo, IMechanicController>::Register<RealEventLocationInfo,
                                                                               RealEventLocationController>();
}

} // namespace Game::Controller
