#include "packages/localization/LocalizationTable.h"

#include "engine/runtime/Letters.h"
#include "engine/runtime/ValueTypes.h"
#include "engine/runtime/Words.h"
#include "packages/localization/Localizator.h"

#include <algorithm>

namespace Korvane::Localization {

using Engine::IsBlank;

void LocalizationTable::Describe(Engine::Description<LocalizationTable>& d) {
    d.Bases<Helpers::RemoteData>();
    d.Authored("keysCompare", &LocalizationTable::keysCompare);
    d.Authored("newLineTokens", &LocalizationTable::newLineTokens);
}

void LocalizationTable::Init() {
    if (!isInitialized) {
        isInitialized = true;
        OnDataReady.AddListener(this, &LocalizationTable::FillDictionary);
        Localizator::OnLanguageChanged().AddListener(this, &LocalizationTable::FillDictionary);
        FillDictionary();
    }
    RemoteData::Init();
}

void LocalizationTable::OnData(const Helpers::Table& table) {
    const auto withLineBreaks = [&](std::string phrase) {
        for (const std::string& token : newLineTokens)
            for (size_t at = 0; !token.empty() && (at = phrase.find(token, at)) != std::string::npos; ++at)
                phrase.replace(at, token.size(), "\n");
        return phrase;
    };
    std::vector<Row> read;
    for (const auto& cells : table) {
        if (IsBlank(cells[0]) || std::all_of(cells.begin() + 1, cells.end(), IsBlank))
            continue;
        Row& row = read.emplace_back(Row{cells[0], {}});
        std::transform(cells.begin() + 1, cells.end(), std::back_inserter(row.values), withLineBreaks);
    }
    rows = std::move(read);
}

void LocalizationTable::FillDictionary() {
    if (rows.empty())
        return;
    availableLanguages.clear();
    columns.clear();
    size_t column = 0;
    const std::vector<std::string>& header = rows[0].values;
    for (size_t i = 0; i < header.size() && !IsBlank(header[i]); ++i)
        if (const auto language = TryGetLanguage(header[i])) {
            availableLanguages.push_back(*language);
            columns.push_back(i);
            if (*language == Localizator::Language())
                column = i;
        }
    if (availableLanguages.empty())
        return;
    dictionary.clear();
    for (size_t i = 1; i < rows.size(); ++i)
        if (const std::string& value = rows[i].values[column]; !IsBlank(value))
            dictionary[Fold(rows[i].key)] = value;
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
    for (size_t i = 0; i < columns.size(); ++i)
        if (const std::string& value = row->values[columns[i]]; !IsBlank(value))
            all[availableLanguages[i]] = value;
    return all;
}

} // namespace Korvane::Localization
