#include "packages/localization/LocalizeText.h"

#include "engine/canvas/Text.h"
#include "engine/runtime/Log.h"
#include "engine/runtime/Words.h"

#include <algorithm>
#include <stdexcept>

namespace Korvane::Localization {

using namespace Engine;

void LocalizeText::SetID(std::string key) {
    id = std::move(key);
    UpdateText();
}

void LocalizeText::SetArguments(std::vector<FormatArgument> newArguments) {
    arguments = std::move(newArguments);
    UpdateText();
}

void LocalizeText::SetArgument(int index, FormatArgument argument, int argumentsCapacity) {
    if (index < 0)
        throw std::invalid_argument("The arguments of a text count from 0.");
    if (index >= int(arguments.size()))
        arguments.resize(size_t(std::max(index + 1, argumentsCapacity)));
    arguments[size_t(index)] = std::move(argument);
    UpdateText();
}

void LocalizeText::SetLetters(CaseType newLetters) {
    letters = newLetters;
    UpdateText();
}

void LocalizeText::UpdateText() {
    Text* const text = Object().Get<Text>();
    if (!text)
        return;
    std::string format = Localizator::Get(id);
    if (format == id)
        format = Localizator::GetComplex(id);
    if (IsBlank(format))
        format = "Undefined";
    text->SetText(Fill(Localizator::FormatString(format, letters)));
    OnLocalized();
}

std::string LocalizeText::Fill(const std::string& format) {
    if (arguments.empty())
        return format;
    try {
        return FormatList(format, arguments);
    } catch (const std::invalid_argument& failure) {
        constexpr size_t Enough = 10; // for translations that ask for more than they are given
        arguments.resize(Enough);
        try {
            return FormatList(format, arguments);
        } catch (const std::invalid_argument&) {
            Log::Exception(failure, Object().Path());
            return format;
        }
    }
}

void LocalizeText::OnEnable() {
    Localizator::OnLanguageChanged().AddListener(this, &LocalizeText::UpdateText);
    UpdateText();
}

void LocalizeText::OnDisable() {
    Localizator::OnLanguageChanged().RemoveListener(this, &LocalizeText::UpdateText);
}

void LocalizeText::Describe(Description<LocalizeText>& d) {
    d.Bases<Component>();
    d.Authored<&LocalizeText::id, &LocalizeText::letters>();
}

} // namespace Korvane::Localization
