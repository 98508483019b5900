#include "packages/localization/LocalizationTable.h"

#include "engine/runtime/Letters.h"
#include "engine/runtime/ValueTypes.h"
#include "engine/runtime/Words.h"
#include "packages/localization/Localizator.h"

#include <algorithm>
#include <unordered_set>

namespace Korvane::Localization {

using Engine::IsBlank;

void LocalizationTable::Describe(Engine::Description<LocalizationTable>& d) {
    d.Bases<Helpers::SimpleTSVRemoteData>();
    d.Authored<&LocalizationTable::keysCompare, &LocalizationTable::newLineTokens>();
}

void LocalizationTable::Init() {
    if (!isInitialized) {
        isInitialized = true;
        OnDataUpdate.AddListener(this, &LocalizationTable::FillDictionary);
        Localizator::OnLanguageChanged().AddListener(this, &LocalizationTable::FillDictionary);
        FillDictionary();
    }
    RemoteData::Init();
}

void LocalizationTable::OnData(Helpers::TableReader& table) {
    const auto read = [&](size_t column) {
        std::string phrase(table.Cell(column));
        for (const std::string& token : newLineTokens)
            for (size_t at = 0; !token.empty() && (at = phrase.find(token, at)) != std::string::npos; ++at)
                phrase.replace(at, token.size(), "\n");
        return phrase;
    };
    std::vector<SystemLanguage> languages;
    std::vector<size_t> columns;
    for (size_t i = 1; !IsBlank(table.Title(i)); ++i)
        if (const auto language = TryGetLanguage(table.Title(i))) {
            const auto known = std::ranges::find(languages, *language);
            if (known != languages.end()) { // the later column counts
                columns[size_t(known - languages.begin())] = i;
                continue;
            }
            languages.push_back(*language);
            columns.push_back(i);
        }
    if (languages.empty()) {
        table.Complain("It names no language");
        return;
    }
    std::vector<Row> newRows;
    std::unordered_set<std::string> keys;
    while (table.Next()) {
        Row row{std::string(table.Cell(0)), {}};
        std::ranges::transform(columns, std::back_inserter(row.values), read);
        if (IsBlank(row.key) || std::ranges::all_of(row.values, IsBlank))
            continue;
        if (!keys.insert(Fold(row.key)).second)
            table.Complain("'{0}' is there twice", row.key);
        for (size_t i = 0; i < columns.size(); ++i)
            if (IsBlank(row.values[i]))
                table.Complain(columns[i], "'{0}' has no translation", row.key);
        newRows.push_back(std::move(row));
    }
    if (newRows.empty())
        table.Complain("There is no text in it");
    availableLanguages = std::move(languages);
    rows = std::move(newRows);
}

void LocalizationTable::FillDictionary() {
    if (rows.empty())
        return;
    const auto current = std::ranges::find(availableLanguages, Localizator::Language());
    const size_t column = current == availableLanguages.end() ? 0 : size_t(current - availableLanguages.begin());
    dictionary.clear();
    for (const Row& row : rows)
        if (!IsBlank(row.values[column]))
            dictionary[Fold(row.key)] = row.values[column];
}

std::string LocalizationTable::Fold(const std::string& key) const {
    return keysCompare == CompareKeys::IgnoreCase ? Engine::ToLower(key) : key;
}

std::optional<std::string> LocalizationTable::TryGet(const std::string& key) const {
    const auto found = dictionary.find(Fold(key));
    return found == dictionary.end() ? std::nullopt : std::optional(found->second);
}

std::map<SystemLanguage, std::string> LocalizationTable::GetAll(const std::string& key) const {
    std::map<SystemLanguage, std::string> all;
    const auto row = std::ranges::find(rows, key, &Row::key);
    if (row == rows.end() || IsBlank(key))
        return all;
    for (size_t i = 0; i < availableLanguages.size(); ++i)
        if (!IsBlank(row->values[i]))
            all[availableLanguages[i]] = row->values[i];
    return all;
}

} // namespace Korvane::Localization
