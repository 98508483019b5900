#include "Game/UI/Modules/ConstructionTime.h"

#include "Game/View/Modules/ConstructableModule.h"
#include "engine/runtime/DateTime.h"

namespace Game::UI {

std::string FormatConstructionTime(float durationRemain, const View::ConstructableModule* site) {
    const bool isWorkedOn = site && site->ConstructorsCount() >= 1;
    const auto time =
        Engine::TimeSpan::FromSeconds(double(isWorkedOn ? durationRemain * site->DurationRate() : durationRemain));
    return time.ToString(time.TotalDays() >= 1    ? "d\\:hh\\:mm\\:ss"
                         : time.TotalHours() >= 1 ? "hh\\:mm\\:ss"
                                                  : "mm\\:ss");
}

} // namespace Game::UI
