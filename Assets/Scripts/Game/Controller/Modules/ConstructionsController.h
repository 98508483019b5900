// Lets constructions catch up on the time that the player was away: the seconds of an absence that is over wait here
// until the constructions in sight have drawn them.
#pragma once

#include "Core/Time/Absence.h"
#include "engine/runtime/Task.h"

namespace Game::Controller {

class LocationController;

class ConstructionsController : public Engine::Trackable {
public:
    explicit ConstructionsController(LocationController& location);

    // Takes as many of these seconds as there are.
    float Consume(float requestSeconds);

private:
    void OnAbsence(const Core::Absence& absence);
    Engine::Task<> Offer(float seconds);

    Core::Absence lastAbsence;
    float bonusSeconds = 0;
    bool isConsumed = false; // since an offer looked last
};

} // namespace Game::Controller
