#include "Game/UI/Settings/LanguageButton.h"

#include "engine/canvas/Selectable.h"
#include "engine/canvas/Text.h"

namespace Game::UI {

void LanguageButton::OnCreate() {
    button = Object().Get<Engine::Button>();
}

void LanguageButton::SetLanguage(Korvane::Localization::SystemLanguage newLanguage, const std::string& title) {
    language = newLanguage;
    languageName->SetText(title);
}

void LanguageButton::UpdateStyle(bool isSelected) {
    (isSelected ? selected : unSelected).Apply(*this);
    if (mark)
        mark->SetActive(isSelected);
}

void LanguageButton::ButtonStyle::Apply(const LanguageButton& button) const {
    const auto paint = [](Engine::Graphic* graphic, const Engine::Color& color) {
        if (graphic && color.a > 1.0f / 4096)
            graphic->SetColor(color);
    };
    paint(button.face.Get(), faceColor);
    paint(button.border.Get(), borderColor);
    paint(button.languageName.Get(), textColor);
}

void LanguageButton::ButtonStyle::Describe(Engine::Description<ButtonStyle>& d) {
    d.Authored<&ButtonStyle::faceColor, &ButtonStyle::borderColor, &ButtonStyle::textColor>();
}

void LanguageButton::Describe(Engine::Description<LanguageButton>& d) {
    d.Bases<Component>();
    d.Authored<&LanguageButton::face, &LanguageButton::border, &LanguageButton::languageName, &LanguageButton::mark,
               &LanguageButton::selected, &LanguageButton::unSelected>();
}

} // namespace Game::UI
