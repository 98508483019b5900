#include "Game/UI/HUD/HUDCounter.h"
#include "Game/UI/HUD/HUDModal.h"

namespace Game::UI {

using Engine::Class;

void RegisterHUD() {
    Class::Register<HUDModal, HUDCounter>();
}

} // namespace Game::UI
