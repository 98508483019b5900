#include "Game/UI/Research/EngineeringBureauModal.h"
#include "Game/UI/Research/ResearchAreaCard.h"
#include "Game/UI/Research/ResearchAreaModal.h"
#include "Game/UI/Research/ResearchBadge.h"
#include "Game/UI/Research/ResearchButtonVisibility.h"
#include "Game/UI/Research/ResearchCard.h"
#include "Game/UI/Research/ResearchModal.h"
#include "Game/UI/Research/ResearchOverlay.h"
#include "Game/UI/Research/TalentDescriptionUI.h"
#include "Game/UI/Research/TalentNodeUI.h"
#include "Game/UI/Research/TalentsConnexion.h"
#include "Game/UI/Research/TalentsResearchModal.h"

namespace Game::UI {

using Engine::Class;

void RegisterResearch() {
    Class::Register<ResearchOverlay, ResearchButtonVisibility, ResearchAvailableBadge, ResearchProgressBadge>();
    Class::Register<EngineeringBureauModal, ResearchModal, ResearchCard, ResearchAreaModal, ResearchAreaCard>();
    Class::Register<TalentsResearchModal, TalentNodeUI, TalentDescriptionUI, TalentTimeUI, TalentsConnexion>();
}

} // namespace Game::UI
