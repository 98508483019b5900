// The languages that translations can be in.
#pragma once

#include <optional>
#include <string_view>

namespace Korvane::Localization {

// Settings keep these numbers.
enum class SystemLanguage {
    Afrikaans,
    Arabic,
    Basque,
    Belarusian,
    Bulgarian,
    Catalan,
    Chinese,
    Czech,
    Danish,
    Dutch,
    English,
    Estonian,
    Faroese,
    Finnish,
    French,
    German,
    Greek,
    Hebrew,
    Hungarian,
    Icelandic,
    Indonesian,
    Italian,
    Japanese,
    Korean,
    Latvian,
    Lithuanian,
    Norwegian,
    Polish,
    Portuguese,
    Romanian,
    Russian,
    SerboCroatian,
    Slovak,
    Slovenian,
    Spanish,
    Swedish,
    Thai,
    Turkish,
    Ukrainian,
    Vietnamese,
    ChineseSimplified,
    ChineseTraditional,
    Hindi,
    Unknown,
};

// Reads the name of a language in any letter case, or its number; "en", "eng", "ru" and "rus" too.
std::optional<SystemLanguage> TryGetLanguage(std::string_view text);

// The language of a locale such as "de_AT.UTF-8"; English when it names none of ours.
SystemLanguage LanguageOfLocale(std::string_view locale);

// What this computer is set to: "de_AT.UTF-8"; empty when it doesn't say.
std::string_view DeviceLocale();
SystemLanguage DeviceLanguage();

} // namespace Korvane::Localization
