#include "Game/UI/Schedule/ScheduleIndicator.h"
#include "Game/UI/Schedule/SlideTimerUI.h"

namespace Game::UI {

using Engine::Class;

void RegisterSchedule() {
    Class::Register<ScheduleIndicator, SlideTimerUI>();
}

} // namespace Game::UI
