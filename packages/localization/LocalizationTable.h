// One table of translations: a header row that names the languages, then one row for each key. It answers in the
// current language, or in the first one that it has.
#pragma once

#include "packages/helpers/Tables/SimpleTSVRemoteData.h"
#include "packages/localization/SystemLanguage.h"

#include <map>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

namespace Korvane::Localization {

enum class CompareKeys { Strict, IgnoreCase };

class LocalizationTable : public Helpers::SimpleTSVRemoteData {
public:
    const std::vector<SystemLanguage>& AvailableLanguages() const { return availableLanguages; }

    // None when the key has no translation.
    std::optional<std::string> TryGet(const std::string& key) const;
    bool TranslationExist(const std::string& key) const { return TryGet(key).has_value(); }
    // The key's translations into all languages.
    std::map<SystemLanguage, std::string> GetAll(const std::string& key) const;

    void Init() override;

    static void Describe(Engine::Description<LocalizationTable>& d);

protected:
    void OnData(Helpers::TableReader& table) override;

private:
    struct Row {
        std::string key;
        std::vector<std::string> values; // one for each language
    };
    void FillDictionary();
    std::string Fold(const std::string& key) const;

    CompareKeys keysCompare = CompareKeys::Strict;
    std::vector<std::string> newLineTokens; // what stands for a line break in cells
    std::vector<Row> rows;
    std::vector<SystemLanguage> availableLanguages;
    std::unordered_map<std::string, std::string> dictionary; // of the current language
    bool isInitialized = false;
};

} // namespace Korvane::Localization
