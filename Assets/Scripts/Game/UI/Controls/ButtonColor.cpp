#include "Game/UI/Controls/ButtonColor.h"

#include "engine/canvas/Selectable.h"
#include "engine/canvas/Shape.h"
#include "engine/canvas/Text.h"

namespace Game::UI {

// "btn.green" in red is "btn.red". What comes in one colour only stays as it is.
static std::string Colored(const std::string& kind, const std::string& color) {
    const size_t dot = kind.find('.');
    return dot == std::string::npos ? kind : kind.substr(0, dot + 1) + color;
}

void ButtonColor::OnEnable() {
    button = Object().Get<Engine::Selectable>();
    if (button)
        button->OnInteractableChanged.AddListener(this, &ButtonColor::UpdateColors, button->IsInteractable());
}

void ButtonColor::OnDisable() {
    if (button)
        button->OnInteractableChanged.RemoveListeners(this);
}

void ButtonColor::SetInteractable(std::string color) {
    interactable = std::move(color);
    if (button)
        UpdateColors(button->IsInteractable());
}

void ButtonColor::UpdateColors(bool isInteractable) {
    const std::string& color = isInteractable ? interactable : nonInteractable;
    for (auto* const face : Object().GetAllInChildren<Engine::Shape>(true))
        face->SetBox(Colored(face->GetBox(), color));
    for (auto* const text : Object().GetAllInChildren<Engine::Text>(true))
        text->SetStyle(Colored(text->GetStyle(), color));
}

void ButtonColor::Describe(Engine::Description<ButtonColor>& d) {
    d.Bases<Component>();
    d.Authored<&ButtonColor::interactable, &ButtonColor::nonInteractable>();
}

} // namespace Game::UI
