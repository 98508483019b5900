#include "Game/UI/Research/ResearchAreaCard.h"
#include "Game/UI/Research/ResearchAreaModal.h"
#include "Game/UI/Research/ResearchButtonVisibility.h"
#include "Game/UI/Research/ResearchOverlay.h"

namespace Game::UI {

using Engine::Class;

void RegisterResearch() {
    Class::Register<ResearchOverlay, ResearchAreaModal, ResearchAreaCard, ResearchButtonVisibility>();
}

} // namespace Game::UI
