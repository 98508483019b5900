#include "packages/publisher-services/KorvanePlugin.h"

#include "engine/canvas/InterfaceKeys.h"
#include "packages/publisher-services/Film.h"

namespace Korvane::Services {

// The game waits so long for the services.
constexpr double StartDelay = 1.5;

void RegisterPublisherServices() {
    Engine::RegisterInterface();
    Engine::Class::Register<KorvanePlugin, Film>();
    Engine::Operations::Register("Close", &Film::Close);
}

void KorvanePlugin::Describe(Engine::Description<KorvanePlugin>& d) {
    d.Bases<Component>();
}

void KorvanePlugin::OnCreate() {
    SingletonBehaviour::OnCreate();
    if (Instance() != this)
        return;
    ads->OnRewardedAdsLoaded.AddListener(this, [this] { OnRewardedAdsLoaded(); });
    ads->LoadRewarded();
    ExecuteWithDelay(StartDelay, [this] {
        isSdkInited = true;
        OnSdkInited();
    });
}

void KorvanePlugin::ExecuteWithDelay(double delay, Action callback) {
    if (!callback)
        return;
    const std::lock_guard guard(lock);
    pendingExecutions.push_back({delay, std::move(callback)});
}

// Late in the frame, so that everything runs in a later one.
void KorvanePlugin::OnLateFrame() {
    std::vector<Execution> executions;
    {
        const std::lock_guard guard(lock);
        executions.swap(pendingExecutions);
    }
    for (Execution& execution : executions)
        Execute(std::move(execution)).Forget();
}

Engine::Task<> KorvanePlugin::Execute(Execution execution) {
    co_await Engine::Delay(execution.delay, Engine::Clock::Unscaled);
    execution.action();
}

} // namespace Korvane::Services
