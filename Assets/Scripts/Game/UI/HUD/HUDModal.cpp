#include "Game/UI/HUD/HUDModal.h"

namespace Game::UI {

void HUDModal::Describe(Engine::Description<HUDModal>& d) {
    d.Bases<Component>();
}

} // namespace Game::UI
