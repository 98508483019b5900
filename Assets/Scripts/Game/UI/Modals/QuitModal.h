// Asks whether the player wants to leave the game.
#pragma once

#include "engine/scene/References.h"

namespace Engine {
class Button;
}

namespace Game::UI {

class QuitModal : public Engine::Component {
public:
    void Quit();

    static void Describe(Engine::Description<QuitModal>& d);

protected:
    void OnStart() override;

private:
    Engine::Ref<Engine::Button> quitButton;
};

} // namespace Game::UI
