/*
 * With consent, Init opens the way for events and schedules two follow-ups: the check for the
 * second day's event and the fetch of the remote configuration. Sending depends on hasApp, which
 * SetCollectDataAvailable(false) clears. Properties and events are first brought into a form that
 * the service takes. Revenue becomes a purchase event, and rewarded films are also counted in the
 * preferences across runs.
 */
#include "packages/publisher-services/Analytics/FirebaseAnalytics.h"

#include "engine/device/Preferences.h"
#include "engine/runtime/Program.h"
#include "packages/publisher-services/IKorvane.h"
#include "packages/publisher-services/KorvaneLocator.h"
#include "packages/publisher-services/Platform/Moment.h"
#include "packages/publisher-services/Platform/RemoteConfigClient.h"

#include <algorithm>

namespace Korvane::Services {

using namespace Engine;

constexpr char FirstOpenSent[] = "f34f43gh565hg2g234g4_fib_first_open_sent";
constexpr char Retention1Sent[] = "f34f43gh565hg2g234g4_fib_retention1_sent";
constexpr char RewardedCounter[] = "f34f43gh565hg2g234g4_fib_rewarded_counter";
constexpr int Tiers[] = {1, 3, 10, 20, 100, 300}; // of films watched
constexpr int LongestName = 24, LongestValue = 36;

static Preferences& Stored() {
    return Program::Part<Preferences>();
}

FirebaseAnalytics::RemoteConfig& FirebaseAnalytics::TheRemoteConfig() {
    return Program::Part<RemoteConfig>();
}

void FirebaseAnalytics::Init(bool allowPersonalized, bool) {
    // isInited stays false, so AnalyticsManager can still start this network once consent is
    // given.
    if (!allowPersonalized)
        return;
    Log::Info("Begin init Firebase...");
    client.Ask("CheckDependencies");
    isInited = hasApp = true;
    client.Ask("SetCollectionEnabled", {{"on", true}});
    Log::Info("Firebase have inited!");
    auto& services = KorvaneLocator::GetPlugin();
    services.ExecuteWithDelay(1, [this] { SendCustomEvents(); });
    services.ExecuteWithDelay(0, [this] { CheckAndSendPredictionFlag().Forget(); });
}

void FirebaseAnalytics::SetCollectDataAvailable(bool isAvailable) {
    if (isAvailable || !hasApp)
        return;
    client.Ask("SetCollectionEnabled", {{"on", false}});
    // isInited stays true, so SetValues won't call Init again, and a later `true` passed to this
    // method doesn't set hasApp either.
    hasApp = false;
}

// Half a letter would make a text unreadable, so letters are counted, not bytes.
std::string FirebaseAnalytics::NormalizeLength(const std::string& value, int maxLength) {
    // In UTF-8 the bytes that continue a letter begin with the bits 10; any other byte begins one.
    const auto beginsLetter = [](char c) { return (c & 0xC0) != 0x80; };
    // Finds the first byte of the letter after the last allowed one. With a limit of 2, "añb" is
    // cut before the "b" and keeps three bytes; a shorter text is kept whole.
    const auto end = std::ranges::find_if(
        value, [&, letters = 0](char c) mutable { return beginsLetter(c) && ++letters > maxLength; });
    return {value.begin(), end};
}

void FirebaseAnalytics::SetUserProperty(const std::string& title, const AnalyticsValue& value) {
    if (hasApp)
        client.SetUserProperty(NormalizeLength(title, LongestName), NormalizeLength(AsText(value), LongestValue));
}

void FirebaseAnalytics::SetCustomerUserID(const std::string& id) {
    if (hasApp)
        client.Ask("SetUserId", {{"id", id}});
}

void FirebaseAnalytics::SendEvent(const std::string& name, const AnalyticsProperties& properties) {
    if (!hasApp)
        return;
    AnalyticsProperties parameters; // the service knows numbers and texts
    // Truth values and lists become texts, while numbers stay numbers. Nothing is shortened here,
    // unlike in SetUserProperty.
    for (const auto& [key, value] : properties)
        parameters.Set(key, AsJson(value).IsNumber() ? value : AsText(value));
    client.LogEvent(name, parameters);
}

void FirebaseAnalytics::TrackRevenue(const std::string&, double revenue, const std::string& currency,
                                     const std::string& title, const std::string&, float) {
    if (!hasApp)
        return;
    SendEvent("ecommerce_purchase", {{"type", title}, {"value", revenue}, {"currency", currency}});
    if (title == "af_rewarded")
        SendRewardedShown();
}

void FirebaseAnalytics::SendRewardedShown() {
    // The count only grows, so each tier is told once: the third film sends "rew_3", the fourth
    // nothing.
    const int count = Stored().Int(RewardedCounter) + 1;
    Stored().Set(RewardedCounter, count);
    if (std::ranges::find(Tiers, count) != std::end(Tiers))
        SendEvent("rew_" + std::to_string(count), {});
}

void FirebaseAnalytics::SendCustomEvents() {
    const int64_t age = SecondsSinceFirstTime(FirstOpenSent);
    // Sent once, and only from one full day up to just under two after the first time: a start
    // after a day and a half sends it, one after exactly two days doesn't.
    if (Stored().Int(Retention1Sent) != 0 || age < SecondsPerDay || age >= 2 * SecondsPerDay)
        return;
    Stored().Set(Retention1Sent, 1);
    SendEvent("retention_1", {});
}

Task<> FirebaseAnalytics::CheckAndSendPredictionFlag() {
    Log::Info("Begin load remote FiR config");
    const bool isSuccess = co_await Program::Part<RemoteConfigClient>().FetchAndActivate();
    RemoteConfig& config = TheRemoteConfig();
    // Both fields are set before the listeners are called, so they can read them. A failed fetch
    // also counts as fetched, with a false status.
    config.status = isSuccess;
    config.isFetched = true;
    config.OnFetched(isSuccess);
}

} // namespace Korvane::Services
