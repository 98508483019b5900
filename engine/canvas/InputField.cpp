/*
 * Edits a text through two byte offsets, cursor and anchor, and shows it in a label. What the
 * player changes all goes through Type, which replaces what lies between the two: deleting selects
 * first and then types nothing. SetText stores the text, puts the cursor at its end and tells
 * listeners, after which Type moves the cursor to its place. Both offsets must stay on the
 * beginnings of characters, which is why steps go through Next and Previous. OnTransition compares
 * the selected field with the last known state and raises the focus and end events.
 */
#include "engine/canvas/InputField.h"

#include "engine/canvas/Font.h"
#include "engine/device/Device.h"
#include "engine/runtime/Program.h"
#include "engine/scene/References.h"

#include <algorithm>

namespace Engine {

namespace {

// What players type is no markup: this stands behind each "<" of what is shown.
constexpr std::string_view NoTag = "\u200B";

// A "<" grows to four bytes, so places in the shown text differ from those in the own one: "a<b"
// has 3 bytes and is shown with 6.
std::string Shown(std::string_view text) {
    std::string shown;
    for (const char c : text) {
        shown += c;
        if (c == '<')
            shown += NoTag;
    }
    return shown;
}

int Characters(std::string_view text) {
    int count = 0;
    for (; !text.empty(); count++)
        TakeCharacter(text);
    return count;
}

std::string_view Beginning(std::string_view text, int characters) {
    std::string_view rest = text;
    for (int i = 0; i < characters && !rest.empty(); i++)
        TakeCharacter(rest);
    return text.substr(0, text.size() - rest.size());
}

} // namespace

InputField* InputField::Active() {
    return dynamic_cast<InputField*>(Selected());
}

void InputField::SetText(std::string newText) {
    if (characterLimit > 0)
        newText.resize(Beginning(newText, characterLimit).size());
    if (text == newText)
        return;
    text = std::move(newText);
    cursor = anchor = text.size();
    Show();
    OnValueChanged(text);
}

void InputField::Type(std::string_view typed) {
    std::string added(typed);
    std::erase(added, '\r');
    if (!isMultiline)
        std::erase(added, '\n');
    const std::string before = text.substr(0, First()), after = text.substr(Last());
    // Only what is added gets cut, so the text behind the cursor survives. With a limit of 5 and
    // "bc" selected in "abcd", typing "xyzw" adds "xyz" and gives "axyzd".
    if (characterLimit > 0)
        added.resize(Beginning(added, characterLimit - Characters(before) - Characters(after)).size());
    const size_t end = before.size() + added.size();
    SetText(before + added + after);
    MoveTo(end, false);
}

void InputField::Take(const Stroke& stroke) {
    if (stroke.key == Key::None)
        Type(stroke.text);
    else
        Press(stroke.key, stroke.selects);
}

void InputField::Press(Key key, bool selects) {
    const bool leaves = cursor != anchor && !selects; // the selection, on that side
    switch (key) {
    case Key::Enter:
        return Submit();
    case Key::Backspace:
        return Erase(Previous(cursor));
    case Key::Delete:
        return Erase(Next(cursor));
    case Key::Left:
        return MoveTo(leaves ? First() : Previous(cursor), selects);
    case Key::Right:
        return MoveTo(leaves ? Last() : Next(cursor), selects);
    case Key::Home:
        // When no line break is found, npos + 1 wraps to 0, the start of the text. The cursor at 0
        // needs its own case, since 0 - 1 would make the search cover everything.
        return MoveTo(cursor == 0 ? 0 : text.rfind('\n', cursor - 1) + 1, selects);
    case Key::End:
        return MoveTo(std::min(text.find('\n', cursor), text.size()), selects);
    case Key::SelectAll:
        anchor = 0;
        return MoveTo(text.size(), true);
    case Key::Copy:
    case Key::Cut:
        if (cursor == anchor)
            return;
        Program::Part<Device>().SetClipboard(Selection());
        return key == Key::Cut ? Type("") : void();
    default:
        return;
    }
}

void InputField::Erase(size_t otherEnd) {
    if (cursor == anchor)
        anchor = otherEnd;
    Type("");
}

void InputField::Submit() {
    if (isMultiline)
        Type("\n");
    else
        Select(nullptr);
}

void InputField::MoveTo(size_t place, bool selects) {
    cursor = place;
    if (!selects)
        anchor = place;
    Show();
}

size_t InputField::Next(size_t place) const {
    return place + Beginning(std::string_view(text).substr(place), 1).size();
}

size_t InputField::Previous(size_t place) const {
    // The step is part of the condition: from the end of "é" it passes the second byte and stops
    // at the first.
    while (place > 0 && uint8_t(text[--place]) >> 6 == 2) { // the later bytes of one character
    }
    return place;
}

size_t InputField::PlaceAt(const Touch& event) const {
    if (!label)
        return text.size();
    const int place = label->PlaceAt(label->Area().ToScreen().Inverse() * event.position);
    size_t own = 0;
    // The label answers in bytes of the shown text; walking by whole characters finds the own
    // place that corresponds. In "a<b" the place 5 there is 2 here.
    while (own < text.size() && int(Shown(std::string_view(text).substr(0, own)).size()) < place)
        own = Next(own);
    return own;
}

void InputField::OnPointerDown(const Touch& event) {
    Selectable::OnPointerDown(event);
    if (Active() != this)
        return;
    MoveTo(PlaceAt(event), false);
    if (event.clicks < 2)
        return;
    // The word that was tapped twice.
    constexpr char Between[] = " \n";
    // In "red apple" with the cursor at 6, the anchor goes to 4 and the cursor to 9. The anchor is
    // set before MoveTo, which keeps it when selecting.
    anchor = cursor == 0 ? 0 : text.find_last_of(Between, cursor - 1) + 1;
    MoveTo(std::min(text.find_first_of(Between, cursor), text.size()), true);
}

void InputField::OnDrag(const Touch& event) {
    if (Active() == this)
        MoveTo(PlaceAt(event), true);
}

void InputField::OnEnable() {
    cursor = anchor = text.size();
    Selectable::OnEnable();
    if (label)
        label->KeepInside();
    Show();
}

void InputField::OnTransition(State) {
    // Transitions that leave the selection as it was raise no event.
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
    label->SetText(Shown(text));
    const auto place = [&](size_t own) { return int(Shown(std::string_view(text).substr(0, own)).size()); };
    if (isActive)
        label->Mark(place(anchor), place(cursor));
    else
        label->Mark(-1, -1);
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
