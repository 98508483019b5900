/*
 * Writes requests to the journal and answers questions with empty texts or zeros, except for the
 * country of the locale. Callers take these as "nothing known": CountryDetector refuses the empty
 * country and goes on to its next source, and KorvaneAds keeps asking for the referrer.
 */
#include "packages/publisher-services/Platform/KorvaneApplication.h"

#include "engine/device/Journal.h"
#include "engine/runtime/Program.h"
#include "packages/localization/SystemLanguage.h"

namespace Korvane::Services {

using Engine::Json;

static void Note(const Json::Object& details) {
    Engine::Program::Part<Engine::Journal>().Write("Korvane", details);
}

bool KorvaneApplication::Init(bool isPersonalizationAllowed, const std::string& country) {
    Note({{"request", "Init"}, {"personalized", isPersonalizationAllowed}, {"country", country}});
    // KorvaneAds sends its first events only after a true.
    return true;
}

void KorvaneApplication::LogEvent(const std::vector<std::string>& texts) {
    Note({{"request", "LogEvent"}, {"texts", Json::List(texts.begin(), texts.end())}});
}

std::string KorvaneApplication::GetUser() {
    return "";
}

std::string KorvaneApplication::GetReferrer() {
    return "";
}

int64_t KorvaneApplication::GetReferrerInstallTime() {
    return 0;
}

int KorvaneApplication::IsAllowedPersonalization() {
    return 0;
}

std::string KorvaneApplication::GetCountry() {
    return "";
}

std::string KorvaneApplication::GetCountryFromLocale() {
    const std::string_view locale = Localization::DeviceLocale();
    const size_t country = locale.find('_');
    // In "de_AT" the underscore is at 2, so the two characters from 3 on give "AT". A locale
    // without an underscore has no country.
    return country == locale.npos ? "" : std::string(locale.substr(country + 1, 2));
}

} // namespace Korvane::Services
