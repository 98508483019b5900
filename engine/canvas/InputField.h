// A text that the player types into, selects, copies and pastes. Keys go to the field that was touched last.
#pragma once

#include "engine/canvas/Selectable.h"
#include "engine/canvas/Text.h"

#include <string>

namespace Engine {

class InputField : public Selectable {
public:
    InputField() : Selectable(PointerKind::Press | PointerKind::Click | PointerKind::Hover | PointerKind::Drag) {}

    BoundEvent<std::string> OnValueChanged;
    BoundEvent<> OnFocus;
    BoundEvent<std::string> OnEndEdit; // the player went elsewhere or pressed the enter key

    const std::string& GetText() const { return text; }
    void SetText(std::string newText);

    // The field that listens to the keyboard; none when no field is selected.
    static InputField* Active();
    void Take(const Stroke& stroke);
    // In place of what is selected.
    void Type(std::string_view typed);

    void OnPointerDown(const Touch& event) override;
    void OnDrag(const Touch& event) override;

    static void Describe(Description<InputField>& d);

protected:
    void OnEnable() override;
    void OnTransition(State state) override;

private:
    void Press(Key key, bool selects);
    void Submit();
    void MoveTo(size_t place, bool selects);
    void Erase(size_t otherEnd); // what is selected, or else from the cursor to there
    size_t Next(size_t place) const;
    size_t Previous(size_t place) const;
    size_t PlaceAt(const Touch& event) const;
    std::string Selection() const { return text.substr(First(), Last() - First()); }
    size_t First() const { return std::min(cursor, anchor); }
    size_t Last() const { return std::max(cursor, anchor); }
    void Show();

    std::string text;
    size_t cursor = 0, anchor = 0; // bytes; what lies between them is selected
    int characterLimit = 0;        // 0: no limit
    bool isMultiline = false;
    Ref<Text> label, placeholder; // shows the text; is to be seen while there is none
    bool isActive = false;
};

} // namespace Engine
