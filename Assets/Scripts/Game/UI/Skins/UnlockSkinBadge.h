// Calls the player to the wardrobe when there is something new in it: one on each button of the way.
#pragma once

#include "Game/UI/Controls/Badge.h"

namespace Engine {
class Button;
}
namespace Game::Controller {
class SkinsController;
}

namespace Game::UI {

class UnlockSkinBadge final : public Badge {
public:
    static void Describe(Engine::Description<UnlockSkinBadge>& d);

protected:
    void OnStart() override;

private:
    Engine::Ref<Engine::Button> button; // the way to the wardrobe
    Controller::SkinsController* skins = nullptr;
};

} // namespace Game::UI
