#include "engine/canvas/InputField.h"

#include "engine/canvas/Font.h"
#include "engine/scene/References.h"

#include <algorithm>

namespace Engine {

InputField* InputField::Active() {
    return dynamic_cast<InputField*>(Selected());
}

void InputField::SetText(std::string newText) {
    if (characterLimit > 0) {
        std::string_view rest = newText;
        for (int i = 0; i < characterLimit && !rest.empty(); i++)
            TakeCharacter(rest);
        newText.resize(newText.size() - rest.size());
    }
    if (text == newText)
        return;
    text = std::move(newText);
    Show();
    OnValueChanged(text);
}

void InputField::Type(std::string_view typed) {
    std::string added(typed);
    if (!isMultiline)
        std::erase(added, '\n');
    SetText(text + added);
}

void InputField::Erase() {
    std::string shorter = text;
    while (!shorter.empty() && uint8_t(shorter.back()) >> 6 == 2) // the later bytes of one character
        shorter.pop_back();
    if (!shorter.empty())
        shorter.pop_back();
    SetText(std::move(shorter));
}

void InputField::Submit() {
    if (isMultiline)
        Type("\n");
    else
        Select(nullptr);
}

void InputField::OnEnable() {
    Selectable::OnEnable();
    Show();
}

void InputField::OnTransition(State) {
    if (isActive == (Selected() == this))
        return;
    isActive = !isActive;
    Show();
    if (isActive)
        OnFocus();
    else
        OnEndEdit(text);
}

void InputField::Show() {
    if (placeholder)
        placeholder->SetEnabled(text.empty() && !isActive);
    if (!label)
        return;
    std::string shown;
    for (const char c : text) { // what players type is no markup
        shown += c;
        if (c == '<')
            shown += "\u200B";
    }
    label->SetText(isActive ? shown + "|" : shown);
}

void InputField::Describe(Description<InputField>& d) {
    d.Bases<Selectable>();
    d.Authored<&InputField::text, &InputField::characterLimit, &InputField::isMultiline, &InputField::label,
               &InputField::placeholder>();
    d.Authored("onValueChanged", &InputField::OnValueChanged);
    d.Authored("onFocus", &InputField::OnFocus);
    d.Authored("onEndEdit", &InputField::OnEndEdit);
}

} // namespace Engine
