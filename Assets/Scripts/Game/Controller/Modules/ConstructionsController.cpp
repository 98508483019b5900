#include "Game/Controller/Modules/ConstructionsController.h"

#include "Game/Controller/Locations/LocationController.h"
#include "engine/runtime/FrameLoop.h"

namespace Game::Controller {

static constexpr float Negligible = 0x1p-12f;

ConstructionsController::ConstructionsController(LocationController& location) {
    location.Absence().Absence().Watch(this, &ConstructionsController::OnAbsence);
}

float ConstructionsController::Consume(float requestSeconds) {
    const float granted = std::min(bonusSeconds, requestSeconds);
    bonusSeconds -= granted;
    isConsumed |= granted > Negligible;
    return granted;
}

void ConstructionsController::OnAbsence(const Core::Absence& absence) {
    const Core::Absence before = std::exchange(lastAbsence, absence);
    if (before.IsAny() && before.isVerified && !absence.IsAny())
        Offer(float(before.duration.TotalSeconds())).Forget();
}

// What is left is dropped when nobody has drawn anything for ten frames.
Engine::Task<> ConstructionsController::Offer(float seconds) {
    bonusSeconds += seconds;
    isConsumed = false;
    for (int idleFrames = 0; idleFrames < 10 || isConsumed;) {
        if (std::exchange(isConsumed, false)) {
            idleFrames = 0;
            continue;
        }
        co_await Engine::NextFrame(Engine::Phase::EndOfFrame);
        idleFrames++;
    }
    bonusSeconds = bonusSeconds - seconds < Negligible ? 0 : bonusSeconds - seconds;
}

} // namespace Game::Controller
