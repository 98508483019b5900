#include "Core/Device/DisplayInitializer.h"

#include "engine/device/Screen.h"
#include "engine/runtime/Program.h"

namespace Core {

void DisplayInitializer::OnEnable() {
    Engine::Screen& screen = Engine::Program::Part<Engine::Screen>();
    screen.sleepTimeout = SleepTime();
    screen.framesPerSecond = frameRate;
}

void DisplayInitializer::Describe(Engine::Description<DisplayInitializer>& d) {
    d.Bases<Component>();
    d.Authored<&DisplayInitializer::sleepMode, &DisplayInitializer::customSleepTimeout,
               &DisplayInitializer::frameRate>();
}

} // namespace Core
