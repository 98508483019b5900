// The button of one language.
#pragma once

#include "engine/runtime/Geometry.h"
#include "engine/scene/References.h"
#include "packages/localization/SystemLanguage.h"

namespace Engine {
class Button;
class Graphic;
class Text;
} // namespace Engine

namespace Game::UI {

class LanguageButton final : public Engine::Component {
public:
    void SetLanguage(Korvane::Localization::SystemLanguage newLanguage, const std::string& title);
    Korvane::Localization::SystemLanguage Language() const { return language; }
    Engine::Button& Button() const { return *button; }
    // Shows whether it is the chosen one.
    void UpdateStyle(bool isSelected);

    static void Describe(Engine::Description<LanguageButton>& d);

protected:
    void OnCreate() override;

private:
    // A colour that can't be seen leaves things as they are.
    struct ButtonStyle {
        Engine::Color faceColor{0, 0, 0, 0}, borderColor{0, 0, 0, 0}, textColor{0, 0, 0, 0};

        void Apply(const LanguageButton& button) const;
        static void Describe(Engine::Description<ButtonStyle>& d);
    };

    Engine::Ref<Engine::Graphic> face, border;
    Engine::Ref<Engine::Text> languageName;
    Engine::Ref<Engine::SceneObject> mark; // to be seen on the chosen one
    ButtonStyle selected, unSelected;
    Engine::Ref<Engine::Button> button; // on the same object
    Korvane::Localization::SystemLanguage language{};
};

} // namespace Game::UI
