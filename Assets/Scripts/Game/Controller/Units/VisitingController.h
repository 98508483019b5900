// The visiting hours of a location: as long as they last, guests who aren't anywhere else go to its visiting rooms.
#pragma once

#include "Core/Controller.h"
#include "engine/runtime/Event.h"

namespace Game::Data {
class VisitingInfo;
}

namespace Game::Controller {

class JobController;
class LocationController;
class ScheduleController;
class UnitController;
class UnitsController;

class VisitingController : public Core::Controller<Data::VisitingInfo> {
public:
    VisitingController(Data::VisitingInfo& info, LocationController& location, ScheduleController& schedule,
                       UnitsController& units);

    bool IsVisiting() const { return visitingJob; }
    Engine::Event<bool> OnVisitingChanged;

private:
    void OnJobStarted(JobController* job);
    void OnJobFinished(JobController* job);
    void WatchPlaces();
    void WatchUnit(UnitController* unit);
    // Sends whom it finds to the rooms that are free.
    void FillPlaces();

    LocationController& location;
    ScheduleController& schedule;
    UnitsController& units;
    JobController* visitingJob = nullptr; // none outside the hours
};

} // namespace Game::Controller
