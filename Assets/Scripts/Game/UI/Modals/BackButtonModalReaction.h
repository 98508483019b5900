// What the back key does for a window while that is on top: close it, or ask whether to leave the game.
//
//     "BackButtonModalReaction": {"reactions": "BackButtonModalReaction.Hide"}
#pragma once

#include "engine/scene/Operations.h"

namespace Core {
class InputController;
class ModalsController;
} // namespace Core

namespace Game::UI {

class BackButtonModalReaction : public Engine::Component {
public:
    void Hide();
    void ShowQuit();

    static void Describe(Engine::Description<BackButtonModalReaction>& d);

protected:
    void OnStart() override;

private:
    bool IsOnTop() const;

    Engine::BoundEvent<> reactions;
    Core::InputController* input = nullptr;
    Core::ModalsController* modals = nullptr;
};

} // namespace Game::UI
