#include "Game/UI/Modules/ConstructionOverlay.h"

#include "Core/UI/Layout/WorldAnchor.h"
#include "Game/Controller/Modules/ModuleState.h"
#include "Game/Data/Modules/ModuleInfo.h"
#include "Game/UI/Modules/ConstructionTime.h"
#include "Game/View/Modules/ConstructableModule.h"
#include "Game/View/Modules/ModuleView.h"
#include "engine/canvas/Slider.h"
#include "engine/canvas/Text.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

void ConstructionOverlay::OnStart() {
    View::ModuleView& view = constructableModule->Entity();
    if (worldAnchor) {
        worldAnchor->anchorOffset = view.LocalBounds().center;
        worldAnchor->SetAnchor(&view.Object());
    }
    constructableModule->OnActionStarted.AddListener(this, &ConstructionOverlay::UpdateTitle);
    constructableModule->OnActionStopped.AddListener(this, &ConstructionOverlay::UpdateTitle);
    UpdateTitle();
    if (progressBar)
        constructableModule->Progress().Watch(this, &ConstructionOverlay::UpdateProgress);
    view.State().UpgradeDurationRemain().Watch(this, &ConstructionOverlay::UpdateTimer);
}

void ConstructionOverlay::UpdateTitle() {
    const bool isWorkedOn = constructableModule->ConstructorsCount() > 0;
    Say(titleLabel, isWorkedOn ? constructableModule->Entity().State().Info().LocalizationNameId() : "build_waits");
}

void ConstructionOverlay::UpdateTimer(float durationRemain) {
    Say(timerLabel, FormatConstructionTime(durationRemain, constructableModule));
    if (!Controller::ModuleState::IsUpgradingDuration(durationRemain))
        Object().Destroy();
}

void ConstructionOverlay::UpdateProgress(float normalizedProgress) {
    progressBar->SetValue(normalizedProgress);
}

void ConstructionOverlay::Describe(Engine::Description<ConstructionOverlay>& d) {
    d.Bases<Component>();
    d.Authored<&ConstructionOverlay::titleLabel, &ConstructionOverlay::timerLabel, &ConstructionOverlay::progressBar,
               &ConstructionOverlay::worldAnchor>();
}

} // namespace Game::UI
