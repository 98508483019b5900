#include "packages/publisher-services/Consent/DelayShow.h"

#include "engine/runtime/FrameLoop.h"

namespace Korvane::Services {

void DelayShow::OnEnable() {
    for (const auto& object : delayShown)
        object->SetActive(false);
    Show(waiting.Restart()).Forget();
}

Engine::Task<> DelayShow::Show(Engine::CancellationToken) {
    co_await Engine::Delay(delay, Engine::Clock::Unscaled);
    for (const auto& object : delayShown)
        object->SetActive(true);
}

void DelayShow::Describe(Engine::Description<DelayShow>& d) {
    d.Bases<Component>();
    d.Authored<&DelayShow::delayShown, &DelayShow::delay>();
}

} // namespace Korvane::Services
