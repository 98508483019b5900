#include "Game/UI/Schedule/FatalUnitsRemovalUI.h"
#include "Game/UI/Schedule/JobUI.h"
#include "Game/UI/Schedule/ScheduleIndicator.h"
#include "Game/UI/Schedule/ScheduleModal.h"
#include "Game/UI/Schedule/SlideTimerUI.h"

namespace Game::UI {

using Engine::Class;

void RegisterSchedule() {
    Class::Register<JobUI, ScheduleIndicator, ScheduleModal, SlideTimerUI, FatalUnitsRemovalUI>();
}

} // namespace Game::UI
