// Shows the translation of a key on the text beside it, and keeps up with the player's language. Files write
// "localize": "quit_title" in place of "text".
#pragma once

#include "engine/runtime/Format.h"
#include "engine/scene/Component.h"
#include "packages/localization/Localizator.h"

#include <string>
#include <vector>

namespace Korvane::Localization {

class LocalizeText : public Engine::Component {
public:
    // After each new text.
    Engine::Event<> OnLocalized;

    // A key without a translation is shown itself, with its {words} translated.
    const std::string& ID() const { return id; }
    void SetID(std::string key);
    // What stands for {0}, {1} and so on in the translation. Missing ones are left empty.
    const std::vector<Engine::FormatArgument>& Arguments() const { return arguments; }
    void SetArguments(std::vector<Engine::FormatArgument> newArguments);
    // Makes room for as many arguments as are needed, or for more when a capacity is given.
    void SetArgument(int index, Engine::FormatArgument argument, int argumentsCapacity = -1);
    // Of the translation; the arguments stay as they are.
    CaseType Letters() const { return letters; }
    void SetLetters(CaseType newLetters);

    void UpdateText();

    static void Describe(Engine::Description<LocalizeText>& d);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    std::string Fill(const std::string& format);

    std::string id;
    std::vector<Engine::FormatArgument> arguments;
    CaseType letters = CaseType::Normal;
};

// Shows that text on a label that a template may leave out.
inline void Say(const Engine::Ref<LocalizeText>& label, std::string key) {
    if (label)
        label->SetID(std::move(key));
}

} // namespace Korvane::Localization
