#include "packages/localization/Localizator.h"

#include "engine/device/Preferences.h"
#include "engine/runtime/Enum.h"
#include "engine/runtime/Letters.h"
#include "engine/runtime/Program.h"
#include "engine/runtime/Words.h"
#include "packages/localization/LocalizatorMenu.h"

#include <algorithm>

namespace Korvane::Localization {

using Engine::IsDigit;
using Engine::Log;
using Engine::Preferences;
using Engine::Program;

namespace {

struct Tables {
    void Load();
    const LocalizationTable* Find(const std::string& name) const;

    std::map<std::string, std::shared_ptr<LocalizationTable>> named;
    std::shared_ptr<LocalizationTable> general;
    Engine::Event<> onLanguageChanged;
    Engine::Event<std::string, std::string> onMissedKey;
    bool isLoaded = false;
};

Tables& TheTables() {
    Tables& tables = Program::Part<Tables>();
    // Not in a constructor: the tables come back here while they are initialized.
    if (!std::exchange(tables.isLoaded, true))
        tables.Load();
    return tables;
}

void Tables::Load() {
    const auto found = Engine::Assets::All<LocalizationTable>("Localization");
    if (found.empty())
        Log::Warning("Localizator: no tables exist");
    for (const auto& table : found) {
        if (!named.emplace(table->Name(), table).second) {
            Log::Warning("Localizator: table with name \"" + table->Name() + "\" already exist");
            continue;
        }
        if (Engine::ToLower(table->Name()) == "general")
            general = table;
        table->Init();
        std::string languages;
        for (const SystemLanguage language : table->AvailableLanguages())
            languages.append(languages.empty() ? "" : ", ").append(Engine::EnumName(language));
        Log::Info(std::string("Localizator: ") + (table == general ? "general" : "non-general") + " table '" +
                  table->Name() + "' is loaded with languages: " + languages);
    }
}

const LocalizationTable* Tables::Find(const std::string& name) const {
    if (name.empty())
        return general.get();
    const auto found = named.find(name);
    return found == named.end() ? nullptr : found->second.get();
}

bool IsOfWord(char c) {
    return IsDigit(c) || c == '_' || ((c | 32) >= 'a' && (c | 32) <= 'z');
}

} // namespace

SystemLanguage Localizator::Language() {
    return SystemLanguage(Program::Part<Preferences>().Int(ForceLangKey, int(DeviceLanguage())));
}

void Localizator::SetLanguage(SystemLanguage language) {
    Program::Part<Preferences>().Set(ForceLangKey, int(language));
    OnLanguageChanged()();
}

const std::vector<SystemLanguage>& Localizator::Languages() {
    static const std::vector<SystemLanguage> none;
    const auto& general = TheTables().general;
    return general ? general->AvailableLanguages() : none;
}

Engine::Event<>& Localizator::OnLanguageChanged() {
    return TheTables().onLanguageChanged;
}

Engine::Event<std::string, std::string>& Localizator::OnMissedKey() {
    return TheTables().onMissedKey;
}

std::optional<std::string> Localizator::TryGet(const std::string& key, const std::string& table) {
    const LocalizationTable* const found = TheTables().Find(table);
    return found ? found->TryGet(key) : std::nullopt;
}

bool Localizator::IsLocalizable(const std::string& key, const std::string& table) {
    return TryGet(key, table).has_value();
}

std::string Localizator::Get(const std::string& key, const std::string& table) {
    if (const auto translation = TryGet(key, table))
        return *translation;
    OnMissedKey()(key, table);
    return key;
}

std::string Localizator::Get(const std::string& key, CaseType caseType, const std::string& table) {
    return FormatString(Get(key, table), caseType);
}

std::map<SystemLanguage, std::string> Localizator::GetAllValuesForKey(const std::string& key,
                                                                      const std::string& table) {
    const LocalizationTable* const found = TheTables().Find(table);
    return found ? found->GetAll(key) : std::map<SystemLanguage, std::string>();
}

std::string Localizator::GetComplex(const std::string& phrase) {
    std::string result;
    for (auto at = phrase.begin(); at != phrase.end();) {
        const auto end = *at == '{' ? std::find_if_not(at + 1, phrase.end(), IsOfWord) : phrase.end();
        if (end != phrase.end() && *end == '}' && !std::all_of(at + 1, end, IsDigit)) {
            result += Get(std::string(at + 1, end));
            at = end + 1;
        } else {
            result += *at++;
        }
    }
    return result;
}

std::string Localizator::FormatString(const std::string& text, CaseType caseType) {
    switch (caseType) {
    case CaseType::UpperCase:
        return Engine::ToUpper(text);
    case CaseType::Capitalize:
        return Engine::ToCapitalized(text);
    case CaseType::LowerCase:
        return Engine::ToLower(text);
    default:
        return text;
    }
}

} // namespace Korvane::Localization
