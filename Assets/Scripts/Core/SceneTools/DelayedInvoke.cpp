#include "Core/SceneTools/DelayedInvoke.h"

#include "engine/runtime/FrameLoop.h"

namespace Core {

Engine::Task<> DelayedInvoke::InvokeLater() {
    co_await Engine::Delay(delay, useTimeScale ? Engine::Clock::Scaled : Engine::Clock::Unscaled);
    invoke();
    Destroy();
}

void DelayedInvoke::Describe(Engine::Description<DelayedInvoke>& d) {
    d.Bases<Component>();
    d.Authored<&DelayedInvoke::delay, &DelayedInvoke::useTimeScale, &DelayedInvoke::invoke>();
}

} // namespace Core
