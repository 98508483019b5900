// A line that the player types into. Keys go to the field that was touched last.
#pragma once

#include "engine/canvas/Selectable.h"
#include "engine/canvas/Text.h"

#include <string>

namespace Engine {

class InputField : public Selectable {
public:
    BoundEvent<std::string> OnValueChanged;
    BoundEvent<> OnFocus;
    BoundEvent<std::string> OnEndEdit; // the player went elsewhere or pressed the enter key

    const std::string& GetText() const { return text; }
    void SetText(std::string newText);

    // The field that listens to the keyboard; none when no field is selected.
    static InputField* Active();
    void Type(std::string_view typed);
    void Erase();  // the last character
    void Submit(); // the enter key

    static void Describe(Description<InputField>& d);

protected:
    void OnEnable() override;
    void OnTransition(State state) override;

private:
    void Show();

    std::string text;
    int characterLimit = 0; // 0: no limit
    bool isMultiline = false;
    Ref<Text> label, placeholder; // shows the text; is to be seen while there is none
    bool isActive = false;
};

} // namespace Engine
