#include "Game/UI/Research/ResearchOverlay.h"

namespace Game::UI {

using Engine::Class;

void RegisterResearch() {
    Class::Register<ResearchOverlay>();
}

} // namespace Game::UI
