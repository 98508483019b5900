// The window of one skin: to put it on, to look at its neighbours, or to go and find it.
#pragma once

#include "engine/scene/References.h"

namespace Core {
class CanvasModal;
class ModalsController;
} // namespace Core
namespace Engine {
class Button;
}
namespace Game::Controller {
class SkinsController;
}
namespace Game::Data {
class SkinInfo;
}

namespace Game::UI {

class SkinUI;

class SkinModal final : public Engine::Component {
public:
    // The button: puts the skin on, or leads to the chests.
    void Interact();
    // -1 or 1: through all skins in a circle.
    void NextSkin(int step);

    static void Describe(Engine::Description<SkinModal>& d);

protected:
    void OnStart() override;

private:
    // What the button says and looks like while the skin hides in a chest or must be earned, is worn or neither.
    struct SkinStateStyle {
        bool interactable = true;
        std::string color, localize;
        void SetStyle(Engine::Button& button) const;
        static void Describe(Engine::Description<SkinStateStyle>& d);
    };

    void UpdateUI();

    Engine::Ref<SkinUI> skin;
    Engine::Ref<Engine::Button> selectButton;
    SkinStateStyle lockedStyle, earnedStyle, selectedStyle, unselectedStyle;
    Controller::SkinsController* skins = nullptr;
    Data::SkinInfo* skinInfo = nullptr; // the window's argument
    Core::ModalsController* modals = nullptr;
    Core::CanvasModal* modal = nullptr;

    std::shared_ptr<Data::SkinInfo> selectSkin; // the one that is shown
};

} // namespace Game::UI
