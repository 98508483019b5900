#include "Game/UI/Schedule/ScheduleIndicator.h"

namespace Game::UI {

using Engine::Class;

void RegisterSchedule() {
    Class::Register<ScheduleIndicator>();
}

} // namespace Game::UI
