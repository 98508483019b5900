#include "Game/UI/Modules/ModuleConstructionModal.h"

#include "Core/Modals/CanvasModal.h"
#include "Core/Trade/MoneyKinds.h"
#include "Core/Trade/TradeButton.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Modules/ModuleForecast.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/UI/Modules/ConstructionTime.h"
#include "Game/UI/Modules/ModuleUI.h"
#include "Game/UI/Params/ParamUI.h"
#include "Game/View/Camera/CameraController.h"
#include "Game/View/Looks/BuildShow.h"
#include "Game/View/Modules/ConstructableModule.h"
#include "Game/View/Modules/ModuleView.h"
#include "engine/canvas/Selectable.h"
#include "engine/canvas/Slider.h"
#include "engine/canvas/Text.h"
#include "engine/runtime/Scope.h"
#include "packages/helpers/Extensions/ExtensionsObject.h"
#include "packages/localization/LocalizeText.h"

#include <algorithm>

namespace Game::UI {

using Controller::IParam;
using Controller::ModuleController;
using Data::ParamEffect;
using Data::ParamId;

void ModuleConstructionModal::OnStart() {
    ModuleController& module = moduleView->Module();
    constructableModule = moduleView->Object().Get<View::ConstructableModule>();
    if (moduleUI)
        moduleUI->SetView(*moduleView);
    // What only a later level or a part of it gives is told when that can be bought.
    for (const ParamId* const benefit : GetBenefits(module))
        if (const double gain = GetFirstGain(module, benefit); gain != 0)
            AddLine(*positivePlace).ShowGain(*benefit, gain);
    for (const ParamEffect& demand : GetDemands(module))
        if (!std::ranges::count(ignoreParams, demand.param))
            AddLine(*negativePlace).Show(*demand.param, std::abs(demand.value));
    for (IParam* const param : FindRequirements(module))
        param->OnChanged.AddListener(this, &ModuleConstructionModal::UpdateButtonInteractableUI);
    UpdateButtonInteractableUI();
    if (buildButton) {
        const auto price = module.TryGetPrice();
        buildButton->SetMoney(price ? price : std::make_shared<Core::MoneyFree>());
        buildButton->OnTraded.AddListener(this, [this](const Core::Money&, bool success) {
            if (success)
                Build();
        });
    }
    if (finishButton)
        finishButton->OnTraded.AddListener(this, [&module](const Core::Money&, bool success) {
            if (success)
                module.FinishUpgrade();
        });
    cameraController->SetTarget(&moduleView->Object(), Engine::Vector2{0.5f, 0.75f}, 1);

    // Who comes back is welcomed first, and the time away builds on then: nobody shall pay for it before.
    location->Absence().Absence().OnChanged.AddListener(this, [this, &module](const Core::Absence& absence) {
        if (absence.IsAny() && module.IsUpgrading())
            modal->Hide();
    });
    module.UpgradeDurationRemain().OnChanged.AddListener(this, &ModuleConstructionModal::UpdateBuildDuration);
    if (module.UpgradeDurationRemain() > 0)
        UpdateBuildDuration(module.UpgradeDurationRemain());
    else
        SetProgressMode(false);
}

ParamUI& ModuleConstructionModal::AddLine(Engine::SceneObject& place) {
    return *paramPrefab.Make(place, container).Get<ParamUI>();
}

void ModuleConstructionModal::UpdateButtonInteractableUI() {
    ModuleController& module = moduleView->Module();
    const std::vector<ParamId*> failures = module.GetNextGradeFailures();
    const std::string warning = ShowWarnings(limitWarnings, failures);
    if (buildButton)
        buildButton->SetInteractable(failures.empty(), warning);
}

void ModuleConstructionModal::UpdateBuildDuration(float durationRemain) {
    constexpr float NearlyDone = 0.5f; // seconds; nobody could pay for them any more
    if (durationRemain < NearlyDone) {
        if (auto* const show = moduleView->Object().Get<View::BuildShow>())
            show->Expect();
        modal->Hide();
        return;
    }
    SetProgressMode(true);
    if (progressLabel)
        progressLabel->SetArgument(0, FormatConstructionTime(durationRemain, constructableModule));
    if (progressBar) {
        const IParam* const duration = moduleView->Module().TryGetUpgradeDuration();
        const double left = !duration ? 0 : duration->Value() > 0 ? double(durationRemain) / duration->Value() : 1;
        progressBar->SetValue(float(1 - left));
    }
    Say(progressBuildersLabel, std::to_string(constructableModule ? constructableModule->ConstructorsCount() : 0));
    if (finishButton) {
        const auto price = moduleView->Module().FinishPrice();
        const auto& shown = finishButton->Money();
        if (!shown || shown->Currency() != price->Currency() || shown->Amount() != price->Amount())
            finishButton->SetMoney(price);
    }
}

void ModuleConstructionModal::SetProgressMode(bool isUnderConstruction) {
    using Korvane::Helpers::Show;
    Show(negativeUI, !isUnderConstruction && !negativePlace->Children().empty());
    Show(progressUI, isUnderConstruction);
    if (isUnderConstruction)
        Show(limitsUI, false);
    Show(buildButton ? &buildButton->Object() : nullptr, !isUnderConstruction);
    Show(finishButton ? &finishButton->Object() : nullptr, isUnderConstruction);
}

void ModuleConstructionModal::Build() {
    ModuleController& module = moduleView->Module();
    module.Upgrade();
    if (!module.IsUpgrading())
        modal->Hide(); // it is there at once
}

// Who sees the room come up gets the camera back when it stands.
void ModuleConstructionModal::OnDestroy() {
    const auto* const show = moduleView->Object().Get<View::BuildShow>();
    if (!show || !show->IsRunning())
        cameraController->Release(moduleView->Object());
}

void ModuleConstructionModal::Describe(Engine::Description<ModuleConstructionModal>& d) {
    d.Bases<Component>();
    d.Authored<&ModuleConstructionModal::moduleUI, &ModuleConstructionModal::ignoreParams,
               &ModuleConstructionModal::paramPrefab, &ModuleConstructionModal::positivePlace,
               &ModuleConstructionModal::negativePlace, &ModuleConstructionModal::negativeUI,
               &ModuleConstructionModal::progressUI, &ModuleConstructionModal::limitsUI,
               &ModuleConstructionModal::progressBar, &ModuleConstructionModal::progressLabel,
               &ModuleConstructionModal::progressBuildersLabel, &ModuleConstructionModal::limitWarnings,
               &ModuleConstructionModal::closeButton, &ModuleConstructionModal::buildButton,
               &ModuleConstructionModal::finishButton>();
    d.Injected(&ModuleConstructionModal::container, &ModuleConstructionModal::modal, &ModuleConstructionModal::location,
               &ModuleConstructionModal::moduleView, &ModuleConstructionModal::cameraController);
}

} // namespace Game::UI
