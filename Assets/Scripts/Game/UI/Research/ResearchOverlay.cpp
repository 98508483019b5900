#include "Game/UI/Research/ResearchOverlay.h"

#include "Core/Time/TimeController.h"
#include "Core/UI/Layout/WorldAnchor.h"
#include "Game/Data/Research/ModuleResearchInfo.h"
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
    if (titleLabel)
        titleLabel->SetID(research->LocalizeKeyFull());
    if (worldAnchor) {
        worldAnchor->anchorOffset = moduleView->LocalBounds().center;
        worldAnchor->SetAnchor(&moduleView->Object());
    }
    time->ListenTimerExpire(research->ResearchId(), {this, [this] { Object().Destroy(); }}, true);
    time->ListenTimerRemain(research->ResearchId(), {this, &ResearchOverlay::UpdateTimer});
}

void ResearchOverlay::UpdateTimer(Engine::TimeSpan remaining) {
    if (remainingTime)
        remainingTime->SetText(remaining.ToString("hh\\:mm\\:ss"));
    const double whole = research->GetDuration().TotalSeconds();
    if (researchSlider && whole > 0)
        researchSlider->SetValue(float(1 - remaining.TotalSeconds() / whole));
}

void ResearchOverlay::Describe(Engine::Description<ResearchOverlay>& d) {
    d.Bases<Component>();
    d.Authored<&ResearchOverlay::titleLabel, &ResearchOverlay::remainingTime, &ResearchOverlay::researchSlider,
               &ResearchOverlay::worldAnchor>();
    d.Injected(&ResearchOverlay::time);
}

} // namespace Game::UI
