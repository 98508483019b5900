#include "packages/localization/LocalizatorMenu.h"

#include "engine/device/Preferences.h"
#include "engine/runtime/Enum.h"
#include "engine/runtime/Program.h"

#include <algorithm>

namespace Korvane::Localization {

void Localizator::LocalizatorSetDefault() {
    Engine::Program::Part<Engine::Preferences>().Delete(ForceLangKey);
    OnLanguageChanged()();
}

void Localizator::LocalizatorSetEnglish() {
    SetLanguage(SystemLanguage::English);
}

void Localizator::LocalizatorSetRussian() {
    SetLanguage(SystemLanguage::Russian);
}

void Localizator::ForceFetch() {
    for (const auto& table : Engine::Assets::All<LocalizationTable>())
        table->FetchData();
}

std::vector<std::string> Localizator::GetAllLanguagesNames() {
    std::vector<std::string> names;
    for (int number = 0; number <= int(SystemLanguage::Unknown); number++)
        names.emplace_back(Engine::EnumName(SystemLanguage(number)));
    return names;
}

int Localizator::LanguageIndex() {
    const auto place = std::ranges::find(Languages(), Language());
    return place == Languages().end() ? -1 : int(place - Languages().begin());
}

void Localizator::SetLanguageIndex(int index) {
    if (!Languages().empty())
        SetLanguage(Languages()[size_t(std::clamp(index, 0, int(Languages().size()) - 1))]);
}

void Example::ToggleLanguage() {
    if (Localizator::Language() == SystemLanguage::Russian)
        Localizator::LocalizatorSetEnglish();
    else
        Localizator::LocalizatorSetRussian();
}

} // namespace Korvane::Localization
