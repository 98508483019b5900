// The languages of the game, each in its own words. A tap on one changes all texts at once and closes the window.
#pragma once

#include "engine/scene/References.h"
#include "packages/localization/SystemLanguage.h"

#include <vector>

namespace Core {
class CanvasModal;
}
namespace Engine {
class Rectangle;
}

namespace Game::UI {

class LanguageButton;

class LanguagePanel final : public Engine::Component {
public:
    void ChangeLanguage(Korvane::Localization::SystemLanguage language);
    // Shows which one is chosen.
    void UpdateUI();

    static void Describe(Engine::Description<LanguagePanel>& d);

protected:
    void OnStart() override;

private:
    Engine::Ref<Engine::Rectangle> languagePlace; // holds one button, which is copied for the other languages
    std::vector<LanguageButton*> selectionButtons;
    Core::CanvasModal* modal = nullptr; // injected
};

} // namespace Game::UI
