/*
 * Facebook starts in two steps: Init asks for the client and sets isInited, and Start sets
 * isClientInitialized a frame later, from when on events pass. Start then loads the publisher's
 * sheet, whose number becomes a switch in the preferences that TrackRevenue reads. After a pause
 * Init runs again and, with the client up, only reports the activation.
 */
#include "packages/publisher-services/Analytics/FacebookAnalytics.h"

#include "engine/device/Preferences.h"
#include "engine/runtime/Numbers.h"
#include "engine/runtime/Program.h"
#include "packages/publisher-services/IKorvane.h"
#include "packages/publisher-services/KorvaneLocator.h"
#include "packages/publisher-services/Platform/GoogleDriveConfig.h"
#include "packages/publisher-services/Platform/KorvaneIDSettings.h"
#include "packages/publisher-services/Platform/SettingsSDK.h"

namespace Korvane::Services {

using namespace Engine;

constexpr char TrackRevenueEvents[] = "f34f43gh565hg2g234g43h_trackFbRevenueEvents";

FacebookAnalytics::FacebookAnalytics() {
    Program::Current().OnPause.AddListener(this, &FacebookAnalytics::OnApplicationPause);
}

void FacebookAnalytics::Init(bool newAllowPers, bool) {
    // Kept because OnApplicationPause has to hand it to Init again.
    allowPers = newAllowPers;
    if (isClientInitialized)
        return client.Ask("ActivateApp");
    const std::string id = KorvaneIDChecker::GetTokenByType(TokenType::Facebook_app_id);
    if (id.empty())
        return Log::Error("Wrong Facebook app id!");
    isInited = true;
    client.Ask("Init", {{"id", id}, {"locale", "en_US"}});
    Start().Forget();
}

Task<> FacebookAnalytics::Start() {
    co_await NextFrame();
    isClientInitialized = true;
    Log::Info("Facebook SDK Initialized");
    client.Ask("ActivateApp");
    for (const char* const wish : {"AutoLogAppEvents", "AdvertiserIDCollection", "AdvertiserTracking"})
        client.Ask(wish, {{"on", true}});
    KorvaneLocator::GetPlugin().ExecuteWithDelay(1, [this] { SendCustomEvents(); });
    const auto cells = co_await GoogleDriveConfig::Load(SettingsSDK::Address("switchesSheet"));
    OnConfigLoaded(cells);
}

void FacebookAnalytics::OnConfigLoaded(const std::optional<std::vector<std::string>>& cells) {
    // The second cell holds the number: "3" stores 1, while "0" or "-2" stores 0. No sheet, fewer
    // than two cells or a text that isn't a number leave the switch as an earlier run stored it.
    const auto number = cells && cells->size() > 1 ? ParseNumber<int>((*cells)[1]) : std::nullopt;
    if (number)
        Program::Part<Preferences>().Set(TrackRevenueEvents, *number > 0 ? 1 : 0);
}

void FacebookAnalytics::OnApplicationPause(bool isPaused) {
    if (isInited && !isPaused)
        Init(allowPers, false);
}

void FacebookAnalytics::SendEvent(const std::string& name, const AnalyticsProperties& properties) {
    // isInited would be too early here, as it is set a frame before the client is up. Events sent
    // until then are dropped, not kept for later.
    if (isClientInitialized)
        client.LogEvent(name, properties);
    else
        Log::Info("FB is not initialized!");
}

void FacebookAnalytics::TrackRevenue(const std::string&, double revenue, const std::string& currency,
                                     const std::string& title, const std::string&, float) {
    if (Program::Part<Preferences>().Int(TrackRevenueEvents) > 0)
        client.Ask("LogPurchase", {{"amount", revenue}, {"currency", currency}, {"ad_type", title}});
}

} // namespace Korvane::Services
