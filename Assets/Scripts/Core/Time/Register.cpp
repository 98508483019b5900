#include "Core/Time/TimeInfo.h"
#include "Core/Time/Timer.h"

namespace Core {

using Engine::Class;

void RegisterTime() {
    Class::Register<TimeInfo, Timer>();
}

} // namespace Core
