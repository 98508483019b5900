#include "Core/Device/DisplayInitializer.h"

namespace Core {

using Engine::Class;

void RegisterDevice() {
    Class::Register<DisplayInitializer>();
}

} // namespace Core
