#include "Game/Data/Schedule/ScheduleInfo.h"

namespace Game::Data {

using Engine::Class;

void RegisterSchedule() {
    Class::Register<ScheduleInfo>();
}

} // namespace Game::Data
