#include "Core/Device/LowMemoryManager.h"

#include "engine/device/Device.h"
#include "engine/runtime/Program.h"
#include "engine/scene/ObjectRecord.h"
#include "packages/publisher-services/IKorvane.h"
#include "packages/publisher-services/KorvaneLocator.h"

#include <malloc.h>

namespace Core {

void LowMemoryManager::Init() {
    Engine::Program::Part<LowMemoryManager>();
}

LowMemoryManager::LowMemoryManager() {
    Engine::Program::Part<Engine::Device>().OnLowMemory.AddListener(this, &LowMemoryManager::LowMemory);
}

void LowMemoryManager::LowMemory() {
    const double now = Engine::FrameLoop::Current().Now(Engine::Clock::Scaled);
    if (lastTime >= now)
        return;
    index = 0;
    for (const double delay : {0.25, 0.5})
        Korvane::Services::KorvaneLocator::GetPlugin().ExecuteWithDelay(
            delay, Engine::Callback<void()>(this, &LowMemoryManager::Clear));
    lastTime = now + 1;
}

void LowMemoryManager::Clear() {
    if (index++ == 0)
        Engine::ObjectRecords::Unload();
    else
        malloc_trim(0); // gives the system back what is free
}

} // namespace Core
