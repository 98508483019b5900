/*
 * Nothing reaches Amplitude until the player's country has been checked; after that, events, user
 * properties and revenue go as requests to one ClientLibrary. Init repeats itself a second later
 * while the country is unknown, and sets isInited only when the answer is Allowed and a key is
 * found. The methods that talk to the client return at once until then. The answer and the session
 * number are kept in the preferences, so a later run goes on from them.
 */
#include "packages/publisher-services/Analytics/AmplitudeAnalytics.h"

#include "engine/device/Preferences.h"
#include "engine/runtime/Letters.h"
#include "engine/runtime/Program.h"
#include "engine/runtime/Words.h"
#include "packages/publisher-services/Consent/UserPrivacy.h"
#include "packages/publisher-services/IKorvane.h"
#include "packages/publisher-services/KorvaneLocator.h"
#include "packages/publisher-services/Platform/KorvaneIDSettings.h"
#include "packages/publisher-services/Platform/Moment.h"

#include <algorithm>

namespace Korvane::Services {

using namespace Engine;

constexpr char OpenSent[] = "f34f43gh565hg2g234g43h_open_sent";
constexpr char SessionId[] = "f34f43gh565hg2g234g43h_session_id";
constexpr char AllowedAm[] = "f34f43gh565hg2g234g43h_allowed_am";
constexpr int MostChecks = 11; // of the country, a second apart

static Preferences& Stored() {
    return Program::Part<Preferences>();
}

// A stored answer wins over the ids and the country. With the list "US, de", the country "DE"
// matches the second entry once both are in small letters and the blank is trimmed, "FR" is
// Refused and "ZZ" stays Open. An empty list allows every country, even an unknown one.
AmplitudeAnalytics::Decision AmplitudeAnalytics::DecideByCountry() const {
    if (const auto decided = Decision(Stored().Int(AllowedAm)); decided != Open)
        return decided;
    const std::string countries = ToLower(KorvaneIDChecker::GetTokenByType(TokenType::Amplitude_countries));
    if (countries.empty())
        return Allowed;
    const std::string country = ToLower(KorvaneLocator::UserPrivacyData().Country());
    if (std::ranges::any_of(WordsOf(countries, ','), [&](auto each) { return Trimmed(each) == country; }))
        return Allowed;
    return country == "zz" ? Open : Refused; // until somebody knows the country it is "ZZ"
}

void AmplitudeAnalytics::Init(bool allowPersonalized, bool isNewUser) {
    // Only an Open answer raises the counter. The eleventh one brings it to 11, so the call it
    // schedules stops here; nothing was stored, and the next run asks again.
    if (initCounter >= MostChecks)
        return;
    const Decision decision = DecideByCountry();
    if (decision == Open) {
        initCounter++;
        return KorvaneLocator::GetPlugin().ExecuteWithDelay(1, [=, this] { Init(allowPersonalized, isNewUser); });
    }
    // Open has returned above, so only a final answer is ever stored.
    Stored().Set(AllowedAm, int(decision));
    if (decision == Refused)
        return;
    std::string key = KorvaneIDChecker::GetTokenByType(TokenType::Amplitude_platform);
    if (key.empty())
        key = KorvaneIDChecker::GetTokenByType(TokenType::Amplitude);
    if (key.empty())
        return Log::Error("Amplitude has no api key");
    client.Ask("TrackSessionEvents", {{"on", false}});
    client.Ask("Init");
    // This must come before the two calls below, since both do nothing while isInited is false.
    isInited = true;
    if (!allowPersonalized)
        SetCollectDataAvailable(false);
    client.Ask("EnableLogging", {{"on", false}});
    IncreaseSessionId();
}

void AmplitudeAnalytics::SetCollectDataAvailable(bool isAvailable) {
    if (isInited)
        client.Ask("SetOptOut", {{"on", !isAvailable}});
}

void AmplitudeAnalytics::SetUserProperties(const AnalyticsProperties& properties) {
    if (isInited)
        for (const auto& [title, value] : properties)
            client.SetUserProperty(title, value);
}

void AmplitudeAnalytics::SetUserProperty(const std::string& title, const AnalyticsValue& value) {
    if (isInited)
        client.SetUserProperty(title, AsJson(value).IsList() ? AsText(value) : value);
}

void AmplitudeAnalytics::IncreaseSessionId() {
    if (!isInited)
        return;
    const int session = Stored().Int(SessionId) + 1;
    Stored().Set(SessionId, session);
    SetUserProperty("session_id", session);
}

int AmplitudeAnalytics::DaysOfPlaying() {
    // Parts of a day are cut off: two and a half days give 2.
    if (!daysOfPlaying)
        daysOfPlaying = int(SecondsSinceFirstTime(OpenSent) / SecondsPerDay);
    return *daysOfPlaying;
}

void AmplitudeAnalytics::SendEvent(const std::string& name, const AnalyticsProperties& properties) {
    if (!isInited)
        return;
    // The client holds this back for the next event, so it has to be set before LogEvent to travel
    // with this one.
    client.SetUserProperty("playing_days", DaysOfPlaying());
    client.LogEvent(name, properties);
}

void AmplitudeAnalytics::TrackRevenue(const std::string&, double revenue, const std::string&, const std::string& title,
                                      const std::string&, float) {
    if (!isInited || revenue < 0)
        return;
    // Taken only after the check above, so a negative revenue leaves the data waiting for the next
    // impression. A revenue of zero is still told.
    const auto properties = TakeImpressionEventData();
    properties->Set("$revenue", revenue);
    client.Ask("LogRevenue", {{"product", title},
                              {"quantity", 1},
                              {"price", revenue},
                              {"type", "ads"},
                              {"properties", AsJson(*properties)}});
}

} // namespace Korvane::Services
