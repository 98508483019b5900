// Translates keys into the player's language. The tables lie in Resources/Localization; the one named "general" serves
// whoever names none.
#pragma once

#include "engine/runtime/Event.h"
#include "packages/localization/LocalizationTable.h"

namespace Korvane::Localization {

enum class CaseType { Normal, UpperCase, Capitalize, LowerCase, TitleCase };

namespace Localizator {

// The language that the player chose, or else that of the device.
SystemLanguage Language();
void SetLanguage(SystemLanguage language);
Engine::Event<>& OnLanguageChanged();
// What the player can choose from.
const std::vector<SystemLanguage>& Languages();

// The key itself when it has no translation.
std::string Get(const std::string& key, const std::string& table = "");
std::string Get(const std::string& key, CaseType caseType, const std::string& table = "");
// Raised by Get with the key and the table's name when there is no translation.
Engine::Event<std::string, std::string>& OnMissedKey();
// None when the key has no translation.
std::optional<std::string> TryGet(const std::string& key, const std::string& table = "");
bool IsLocalizable(const std::string& key, const std::string& table = "");

// Replaces each {word} in a phrase by its translation. {0} and other numbers stay for arguments.
std::string GetComplex(const std::string& phrase);
// Its translations into all languages.
std::map<SystemLanguage, std::string> GetAllValuesForKey(const std::string& key, const std::string& table = "");
std::string FormatString(const std::string& text, CaseType caseType);

} // namespace Localizator
} // namespace Korvane::Localization
