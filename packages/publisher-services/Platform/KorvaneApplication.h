// Stands in for the publisher's own library, which exists for phones only. It knows nothing about the player, and notes
// in the journal what it is asked to do.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Korvane::Services::KorvaneApplication {

// Whether it has started.
bool Init(bool isPersonalizationAllowed, const std::string& country);
// The event's name, then its values.
void LogEvent(const std::vector<std::string>& texts);

// "label: value" in each line: the user's id, then the id for advertising.
std::string GetUser();
std::string GetReferrer();
int64_t GetReferrerInstallTime();
// The answer it has stored: 0 for none, 1 for yes, above that no.
int IsAllowedPersonalization();

// Codes such as "AT", or empty: of the SIM card, and of the language that this computer is set to.
std::string GetCountry();
std::string GetCountryFromLocale();

} // namespace Korvane::Services::KorvaneApplication
