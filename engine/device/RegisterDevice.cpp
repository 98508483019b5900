#include "engine/device/RegisterDevice.h"

#include "engine/device/Sound.h"

namespace Engine {

void RegisterDevice() {
    Class::Register<Sound>();
}

} // namespace Engine
