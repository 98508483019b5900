/*
 * SetValues starts the networks named in the settings and gathers their wrappers in a list.
 * Messages for one network look it up there through Started, while pauses, seconds, sessions and
 * revenue go through the whole list. Each frame with a touch moves stopTimeCountAfterTime ahead,
 * and that limit decides both whether CountSeconds still ticks and whether a touch opens a new
 * session.
 */
#include "packages/publisher-services/Analytics/AnalyticsManager.h"

#include "engine/device/Input.h"
#include "engine/runtime/Enum.h"
#include "engine/runtime/Program.h"
#include "packages/publisher-services/Analytics/AnalyticsFactory.h"
#include "packages/publisher-services/IKorvane.h"
#include "packages/publisher-services/Platform/SettingsSDK.h"

#include <algorithm>

namespace Korvane::Services {

using namespace Engine;

constexpr double TimeToStopCount = 300;

static double Now() {
    return FrameLoop::Current().Now(Clock::Unscaled);
}

// For these SetValues ignores a missing consent; all others are left out until it is called with
// consent.
static bool NeedsNoConsent(AnalyticsNetwork network) {
    return network == AnalyticsNetwork::Korvane || network == AnalyticsNetwork::KorvaneMetrics ||
           network == AnalyticsNetwork::Adjust;
}

void AnalyticsManager::SetValues(bool allowPersonalized) {
    const int version = GetAndroidSdkVersion();
    Log::Info("Android SDK is " + std::to_string(version));
    for (const AnalyticsNetwork network : SettingsSDK::Current().analyticNetworks) {
        // Amplitude is left out up to level 20. GetAndroidSdkVersion gives 21, so here it passes
        // and only consent can hold it back.
        if ((network == AnalyticsNetwork::Amplitude && version <= 20) ||
            (!allowPersonalized && !NeedsNoConsent(network)))
            continue;
        AbstractAnalytics& wrapper = AnalyticsFactory::GetWrapperFor(network);
        Log::Info("Init analytic: " + std::string(EnumName(network)));
        if (!wrapper.IsInited())
            wrapper.Init(allowPersonalized, true);
        // SetValues may run again, and several networks may share the dummy; a wrapper listed
        // twice would count each second and each revenue twice. One that is still waiting to
        // start, as Amplitude does for its country, is listed too and guards itself.
        if (std::ranges::find(analyticsNetworksWrappers, &wrapper) == analyticsNetworksWrappers.end())
            analyticsNetworksWrappers.push_back(&wrapper);
    }
}

// Goes by the settings and not by the started wrappers, so a network that consent kept out is
// reached as well, and its wrapper is made if need be.
void AnalyticsManager::SetOptOut(bool allowCollectData) {
    for (const AnalyticsNetwork network : SettingsSDK::Current().analyticNetworks)
        AnalyticsFactory::GetWrapperFor(network).SetCollectDataAvailable(allowCollectData);
}

// Null if no listed wrapper has this type; the senders then drop what they were given.
AbstractAnalytics* AnalyticsManager::Started(AnalyticsNetwork network) const {
    const auto started = std::ranges::find(analyticsNetworksWrappers, network, &AbstractAnalytics::GetType);
    return started == analyticsNetworksWrappers.end() ? nullptr : *started;
}

void AnalyticsManager::SendEvent(const std::string& name, const AnalyticsProperties& properties,
                                 AnalyticsNetwork targetNetwork) {
    AbstractAnalytics* const network = Started(targetNetwork);
    if (!network)
        return;
    if (properties.IsEmpty())
        Log::Info("Send " + name + " to " + std::string(EnumName(targetNetwork)));
    network->SendEvent(name, properties);
}

void AnalyticsManager::SetUserProperties(const AnalyticsProperties& properties, AnalyticsNetwork targetNetwork) {
    if (AbstractAnalytics* const network = Started(targetNetwork))
        network->SetUserProperties(properties);
}

void AnalyticsManager::SetUserProperty(const std::string& title, const AnalyticsValue& value,
                                       AnalyticsNetwork targetNetwork) {
    if (AbstractAnalytics* const network = Started(targetNetwork))
        network->SetUserProperty(title, value);
}

// Only those who hear of revenue know the player by an id.
void AnalyticsManager::SetCustomerUserID(const std::string& id, AnalyticsNetwork targetNetwork) {
    if (auto* const network = dynamic_cast<AbstractAnalyticsWithImpressionLevel*>(Started(targetNetwork)))
        network->SetCustomerUserID(id);
}

void AnalyticsManager::IncreaseSessionId() {
    for (AbstractAnalytics* const network : analyticsNetworksWrappers)
        network->IncreaseSessionId();
}

void AnalyticsManager::ImpressionLevelTrackRevenue(const Impression& impression) {
    const auto named = [](const std::string& text) { return text.empty() ? "Null" : text; };
    // The try is inside the loop, so a network that throws doesn't keep the ones after it from
    // hearing of the revenue.
    for (AbstractAnalytics* const network : analyticsNetworksWrappers)
        try {
            if (auto* const told = dynamic_cast<AbstractAnalyticsWithImpressionLevel*>(network))
                told->TrackRevenue(named(impression.networkName), impression.revenue, named(impression.currency),
                                   named(impression.title), "impression", impression.loadTime);
        } catch (const std::exception& failure) {
            Log::Exception(failure, "What an advertisement earned can't be told");
        }
}

void AnalyticsManager::OnCreate() {
    const auto pause = [this] {
        for (AbstractAnalytics* const network : analyticsNetworksWrappers)
            network->OnPause();
    };
    const auto resume = [this] {
        for (AbstractAnalytics* const network : analyticsNetworksWrappers)
            network->OnResume();
    };
    Program& program = Program::Current();
    // The end of a pause is ignored here, as OnResume comes from regained focus alone. If a break
    // brings both signals, the wrappers hear OnPause twice.
    program.OnPause.AddListener(this, [pause](bool isPaused) { isPaused ? pause() : void(); });
    program.OnFocus.AddListener(this, [pause, resume](bool hasFocus) { hasFocus ? resume() : pause(); });
}

void AnalyticsManager::OnStart() {
    // Starting counts like a touch, so the first 300 seconds are counted even if nobody touches
    // the screen.
    stopTimeCountAfterTime = Now() + TimeToStopCount;
    CountSeconds().Forget();
}

Task<> AnalyticsManager::CountSeconds() {
    for (;;) {
        co_await Delay(1);
        // The loop goes on while the player is away, so ticks return by themselves once a touch
        // moves the limit.
        if (Now() < stopTimeCountAfterTime)
            for (AbstractAnalytics* const network : analyticsNetworksWrappers)
                network->OnSecondTick();
    }
}

bool AnalyticsManager::IsTouched() {
    bool isTouched = touches > 0;
    for (const PointerEvent& event : Program::Part<Input>().Pointers()) {
        // A finger that goes down and up within one frame leaves `touches` at 0, yet the frame
        // still counts as touched.
        isTouched |= event.kind == PointerEvent::Kind::Down;
        touches += event.kind == PointerEvent::Kind::Down ? 1 : event.kind == PointerEvent::Kind::Up ? -1 : 0;
    }
    // An Up whose Down was never seen would leave -1, and the next finger held down would then
    // count as none.
    touches = std::max(touches, 0);
    return isTouched;
}

// Whoever comes back after a while begins a new session.
void AnalyticsManager::OnFrame() {
    if (!IsTouched())
        return;
    AbstractAnalytics* const metrics = Started(AnalyticsNetwork::KorvaneMetrics);
    // The old limit must be tested before it is moved below. After a touch at second 100 it is
    // 400: a touch at 399 only moves it to 699, while one at 450 begins a session first. The
    // number goes up before the event, so that session_start belongs to the new session.
    if (metrics && Now() >= stopTimeCountAfterTime) {
        metrics->IncreaseSessionId();
        metrics->SendEvent("session_start", {});
    }
    stopTimeCountAfterTime = Now() + TimeToStopCount;
}

void AnalyticsManager::Describe(Description<AnalyticsManager>& d) {
    d.Bases<Component>();
}

} // namespace Korvane::Services
