#include "Game/UI/Research/ResearchOverlay.h"

#include "Core/Modals/ModalsController.h"
#include "Core/Time/TimeController.h"
#include "Core/UI/Layout/WorldAnchor.h"
#include "Game/Controller/Research/ResearchController.h"
#include "Game/Data/Research/ModuleResearchInfo.h"
#include "Game/UI/Research/ResearchModal.h"
#include "Game/View/Camera/CameraMoveArea.h"
#include "Game/View/Modules/ModuleView.h"
#include "engine/canvas/Slider.h"
#include "engine/canvas/Text.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

void ResearchOverlay::Follow(View::ModuleView& place, const Data::ModuleResearchInfo& running) {
    moduleView = &place;
    research = &running;
}

void ResearchOverlay::OnStart() {
    Say(titleLabel, research->LocalizeKeyFull());
    if (worldAnchor) {
        worldAnchor->anchorOffset = moduleView->LocalBounds().center;
        worldAnchor->SetAnchor(&moduleView->Object());
    }
    time->ListenTimerExpire(research->ResearchId(), {this, [this] { Object().Destroy(); }}, true);
    time->ListenTimerRemain(research->ResearchId(), {this, &ResearchOverlay::UpdateTimer});
}

void ResearchOverlay::UpdateTimer(Engine::TimeSpan remaining) {
    Say(remainingTime, remaining.ToString("hh\\:mm\\:ss"));
    if (researchSlider)
        researchSlider->SetValue(controller->GetProgress(*research));
}

void ResearchOverlay::OnPointerClick(const Engine::Touch& touch) {
    const auto* const player = Object().GetInParents<View::CameraMoveArea>();
    if (!touch.isDragging && (!player || player->IsAimed(touch)))
        modals->Show<ResearchModal>();
}

void ResearchOverlay::Describe(Engine::Description<ResearchOverlay>& d) {
    d.Bases<Component>();
    d.Authored<&ResearchOverlay::titleLabel, &ResearchOverlay::remainingTime, &ResearchOverlay::researchSlider,
               &ResearchOverlay::worldAnchor>();
    d.Injected(&ResearchOverlay::modals, &ResearchOverlay::time, &ResearchOverlay::controller);
}

} // namespace Game::UI
