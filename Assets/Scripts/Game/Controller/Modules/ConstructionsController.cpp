/*
 * Waits for a verified absence to end and then offers its seconds through Consume. The offer stays
 * open while somebody keeps drawing from it.
 */
#include "Game/Controller/Modules/ConstructionsController.h"

#include "Game/Controller/Locations/LocationController.h"
#include "engine/runtime/FrameLoop.h"
#include "packages/helpers/Utils/Const.h"

namespace Game::Controller {

using Korvane::Helpers::Const::Tiny;

ConstructionsController::ConstructionsController(LocationController& location) {
    location.Absence().Absence().Watch(this, &ConstructionsController::OnAbsence);
}

float ConstructionsController::Consume(float requestSeconds) {
    const float granted = std::min(bonusSeconds, requestSeconds);
    bonusSeconds -= granted;
    isConsumed |= granted > Tiny;
    return granted;
}

void ConstructionsController::OnAbsence(const Core::Absence& absence) {
    // The length is read from the value before, since the new one only says that the absence is
    // over.
    const Core::Absence before = std::exchange(lastAbsence, absence);
    if (before.IsAny() && before.isVerified && !absence.IsAny())
        Offer(float(before.duration.TotalSeconds())).Forget();
}

// What is left is dropped when nobody has drawn anything for ten frames.
Engine::Task<> ConstructionsController::Offer(float seconds) {
    bonusSeconds += seconds;
    isConsumed = false;
    // A draw during the tenth idle frame still counts and starts the count again.
    for (int idleFrames = 0; idleFrames < 10 || isConsumed;) {
        if (std::exchange(isConsumed, false)) {
            idleFrames = 0;
            continue;
        }
        co_await Engine::NextFrame(Engine::Phase::EndOfFrame);
        idleFrames++;
    }
    // If 30 of 100 seconds were drawn, 70 are left; taking off the full 100 gives less than zero,
    // which becomes 0.
    bonusSeconds = bonusSeconds - seconds < Tiny ? 0 : bonusSeconds - seconds;
}

} // namespace Game::Controller
