/*
 * Wrappers are looked up by network in the map of the one AnalyticsFactory that the program holds,
 * and are made on the first lookup, so later callers share the same object and its state. A
 * network that MakeWrapper doesn't know gets the Dummy entry of that map.
 */
#include "packages/publisher-services/Analytics/AnalyticsFactory.h"

#include "engine/device/Preferences.h"
#include "engine/runtime/Program.h"
#include "packages/publisher-services/Analytics/AmplitudeAnalytics.h"
#include "packages/publisher-services/Analytics/DummyAnalytics.h"
#include "packages/publisher-services/Analytics/FacebookAnalytics.h"
#include "packages/publisher-services/Analytics/FirebaseAnalytics.h"
#include "packages/publisher-services/Analytics/KorvaneAnalytics.h"
#include "packages/publisher-services/Analytics/KorvaneMetricsAnalitycs.h"

namespace Korvane::Services {

static std::shared_ptr<AbstractAnalytics> MakeWrapper(AnalyticsNetwork network) {
    switch (network) {
    case AnalyticsNetwork::Amplitude:
        return Engine::Make<AmplitudeAnalytics>();
    case AnalyticsNetwork::Facebook:
        return Engine::Make<FacebookAnalytics>();
    case AnalyticsNetwork::Firebase:
        return Engine::Make<FirebaseAnalytics>();
    case AnalyticsNetwork::Korvane:
        return Engine::Make<KorvaneAnalytics>();
    case AnalyticsNetwork::KorvaneMetrics:
        return Engine::Make<KorvaneMetricsAnalitycs>();
    // The fallback needs this case: without it GetWrapperFor and GetDummy would call each other
    // without end.
    case AnalyticsNetwork::Dummy:
        return Engine::Make<DummyAnalytics>();
    default:
        return nullptr;
    }
}

// What is made earlier ends later: the wrappers write into the preferences to the end.
AnalyticsFactory::AnalyticsFactory() {
    Engine::Program::Part<Engine::Preferences>();
}

AbstractAnalytics& AnalyticsFactory::GetWrapperFor(AnalyticsNetwork network) {
    auto& cached = Engine::Program::Part<AnalyticsFactory>().cachedAnalytics;
    if (const auto known = cached.find(network); known != cached.end())
        return *known->second;
    const std::shared_ptr<AbstractAnalytics> made = MakeWrapper(network);
    // The assignment yields the map's own entry, which keeps the wrapper alive after `made` is
    // gone. The dummy isn't stored under the unknown network's key.
    return made ? *(cached[network] = made) : GetDummy();
}

AbstractAnalyticsWithImpressionLevel* AnalyticsFactory::GetWrapperForImpressionLevel(AnalyticsNetwork network) {
    // Casting a pointer gives null instead of throwing, as it does for DummyAnalytics.
    return dynamic_cast<AbstractAnalyticsWithImpressionLevel*>(&GetWrapperFor(network));
}

} // namespace Korvane::Services
