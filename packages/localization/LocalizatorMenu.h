// What those reach for who write the texts: another language at once, the newest tables, and the languages by number.
#pragma once

#include "engine/scene/Component.h"
#include "packages/localization/Localizator.h"

namespace Korvane::Localization {

namespace Localizator {

// The preference that holds the chosen language.
inline constexpr char ForceLangKey[] = "localizatorForceLanguage";

// The device's language again.
void LocalizatorSetDefault();
void LocalizatorSetEnglish();
void LocalizatorSetRussian();
// Downloads every table that has an address.
void ForceFetch();

// By their numbers.
std::vector<std::string> GetAllLanguagesNames();
// The place of the language in Languages(); -1 when it isn't among them.
int LanguageIndex();
// The nearest place that there is counts.
void SetLanguageIndex(int index);

} // namespace Localizator

// Shows how it works: for a button that switches between English and Russian.
class Example final : public Engine::Component {
public:
    void ToggleLanguage();

    static void Describe(Engine::Description<Example>& d) { d.Bases<Component>(); }
};

} // namespace Korvane::Localization
