/*
 * Fills the visiting rooms of a location while the visiting job runs. The start and finish of that
 * job set and clear visitingJob, and FillPlaces does nothing without it. Events that may free a
 * room or a guest lead back to FillPlaces: a change of a room's ownership, a unit left without a
 * module, a unit persisted. It works out free rooms and vacant guests anew on each call, so no
 * list has to be kept in step between them.
 */
#include "Game/Controller/Units/VisitingController.h"

#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Schedule/JobInfo.h"
#include "Game/Data/Units/UnitState.h"
#include "Game/Data/Units/VisitingInfo.h"
#include "engine/runtime/Random.h"
#include "packages/helpers/Events/ExtensionsEngineEvent.h"

namespace Game::Controller {

using Data::ModuleDescriptor;
using Engine::DateTime;
using Engine::TimeSpan;

VisitingController::VisitingController(Data::VisitingInfo& info, LocationController& location,
                                       ScheduleController& schedule, UnitsController& units)
    : Controller(info), location(location), schedule(schedule), units(units) {
    // The job may be running already, and the listener added below hears only later starts. Nobody
    // can listen to OnVisitingChanged during construction, so whoever comes later has to ask
    // IsVisiting.
    for (const auto& job : schedule.ActiveJobs())
        OnJobStarted(job.get());
    schedule.OnJobStarted.AddListener(this, &VisitingController::OnJobStarted);
    schedule.OnJobFinished.AddListener(this, &VisitingController::OnJobFinished);
    // WatchPlaces subscribes just to the rooms it finds when it runs, so it waits until they are
    // registered.
    if (location.IsRegistrationFinished())
        WatchPlaces();
    else
        location.OnRegistrationFinished.AddListener(this, &VisitingController::WatchPlaces);
    Korvane::Helpers::AddListener(units.OnUnitAdded, this, &VisitingController::WatchUnit, units.All());
    units.OnUnitPersisted.AddListener(this, &VisitingController::FillPlaces);
}

void VisitingController::OnJobStarted(JobController* job) {
    if (job->Info().job != Info().visitingJob)
        return;
    // Set first, as FillPlaces returns at once without it. The event comes last, when guests have
    // been given their rooms.
    visitingJob = job;
    FillPlaces();
    OnVisitingChanged(true);
}

void VisitingController::OnJobFinished(JobController* job) {
    if (job->Info().job != Info().visitingJob)
        return;
    // Guests aren't moved here: FillPlaces gave each an end time along with the room.
    visitingJob = nullptr;
    OnVisitingChanged(false);
}

void VisitingController::WatchPlaces() {
    for (ModuleController* const place : location.Get(Info().visitPlace))
        place->IsOwned().OnChanged.AddListener(this, &VisitingController::FillPlaces);
}

void VisitingController::WatchUnit(UnitController* unit) {
    // An empty descriptor means that the unit is in no module now. The test also keeps the rooms
    // that FillPlaces itself gives out from starting it again.
    unit->State()->ModuleChanged.AddListener(this, [this](const ModuleDescriptor& module, DateTime) {
        if (module == ModuleDescriptor())
            FillPlaces();
    });
}

void VisitingController::FillPlaces() {
    if (!visitingJob)
        return;
    std::vector<ModuleDescriptor> places;
    for (ModuleController* const place : location.Get(Info().visitPlace))
        if (place->IsOwned())
            places.push_back(place->Descriptor());
    std::vector<UnitController*> vacant;
    // A guest who has a module isn't vacant, and if it is one of the rooms, that room is taken.
    // Erasing a module from elsewhere changes nothing.
    for (UnitController* const unit : units.Get(Info().visitableGroup))
        if (unit->State()->HasModule())
            std::erase(places, unit->State()->GetModuleDescriptor());
        else if (units.IsPersisted(*unit)) // others have to register first
            vacant.push_back(unit);

    const DateTime now = schedule.CurrentTime();
    DateTime end = now.Date() + visitingJob->Info().TimeEnd();
    // Hours may run past midnight. At 23:00 with an end at 02:00, today's 02:00 is over, so the
    // end is tomorrow's; at 14:00 with an end at 18:00 it stays today's.
    if (end <= now)
        end = end + TimeSpan(24, 0, 0);
    for (const ModuleDescriptor& place : places) {
        if (vacant.empty())
            return;
        // The result is an index, so the upper bound has to be exclusive: 0 to 2 for three vacant
        // guests.
        const auto chosen = vacant.begin() + Engine::Random::Range(0, int(vacant.size()));
        UnitController* const unit = *chosen;
        // Taken off the list so that no guest gets two rooms; the pointer is read before, as
        // erasing invalidates the iterator.
        vacant.erase(chosen);
        unit->State()->SetModule(place, end);
    }
}

} // namespace Game::Controller
