#include "Game/UI/Modules/ModuleConstructionModal.h"

#include "Core/Modals/CanvasModal.h"
#include "Core/Trade/MoneyKinds.h"
#include "Core/Trade/TradeButton.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Params/IParamsContainer.h"
#include "Game/Data/Modules/ModuleInfo.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "Game/UI/Modules/ConstructionTime.h"
#include "Game/UI/Modules/ModuleUI.h"
#include "Game/UI/Params/ParamUI.h"
#include "Game/View/Camera/CameraController.h"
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
    ShowRequirements(ShowBenefits());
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

    module.UpgradeDurationRemain().OnChanged.AddListener(this, &ModuleConstructionModal::UpdateBuildDuration);
    if (module.UpgradeDurationRemain() > 0)
        UpdateBuildDuration(module.UpgradeDurationRemain());
    else
        SetProgressMode(false);
}

std::vector<ParamId*> ModuleConstructionModal::ShowBenefits() {
    std::vector<ParamId*> benefits;
    const auto add = [&](const ModuleController& module) {
        for (const auto& grade : module.Info().grades)
            for (const ParamEffect& effect : grade.after) {
                const Data::ParamInfo* const info = paramsContainer->ParamsInfo().TryGet(effect.param);
                if (!info || std::ranges::count(benefits, effect.param))
                    continue;
                const bool isLessBetter = info->charge == Data::ParamCharge::Negative;
                if (isLessBetter ? effect.value < 0 : effect.value >= 0)
                    benefits.push_back(effect.param);
            }
    };
    add(moduleView->Module());
    std::ranges::for_each(moduleView->Module().Submodules(), [&](const ModuleController* part) { add(*part); });
    for (const ParamId* const param : benefits)
        AddLine(*positivePlace).Show(*param);
    return benefits;
}

void ModuleConstructionModal::ShowRequirements(const std::vector<ParamId*>& benefits) {
    ModuleController& module = moduleView->Module();
    const Data::ParamEffects& before = module.Info().GetGrade(module.Level()).before;
    std::vector<ParamEffect> requirements(before.begin(), before.end());
    for (const ParamEffect& effect : module.GetEffectsSinceGradingAccumulated(1))
        if (!std::ranges::count(benefits, effect.param))
            requirements.push_back(effect);

    for (const ParamEffect& effect : requirements) {
        if (std::ranges::count(ignoreParams, effect.param))
            continue;
        const IParam* const duration =
            effect.param == Data::ParamIds::UpgradeDuration() ? module.TryGetUpgradeDuration() : nullptr;
        AddLine(*negativePlace).Show(*effect.param, std::abs(duration ? duration->Value() : effect.value));

        IParam* const param = paramsContainer->TryGetParam(effect.param);
        IParam* const capacity = paramsContainer->TryGetLinkedParam(effect.param, Data::LinkedParamPurpose::Capacity);
        if (param && capacity) {
            Watch(*param);
            Watch(*capacity);
        }
    }
}

ParamUI& ModuleConstructionModal::AddLine(Engine::SceneObject& place) {
    return *paramPrefab.Make(place, container).Get<ParamUI>();
}

void ModuleConstructionModal::Watch(IParam& param) {
    if (std::ranges::count(watched, &param))
        return;
    watched.push_back(&param);
    param.OnChanged.AddListener(this, &ModuleConstructionModal::UpdateButtonInteractableUI);
}

void ModuleConstructionModal::UpdateButtonInteractableUI() {
    ModuleController& module = moduleView->Module();
    const std::vector<ParamId*> failures = module.GetNextGradeFailures();
    if (buildButton)
        buildButton->SetInteractable(failures.empty());
    ShowWarnings(limitWarnings, failures);
    for (const ParamId* const failure : failures)
        for (const ModuleController::ReachedParam& reached : module.FindEffectedParams(failure))
            Watch(reached.param);
}

void ModuleConstructionModal::UpdateBuildDuration(float durationRemain) {
    if (durationRemain < 0.5f) {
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
    if (progressBuildersLabel)
        progressBuildersLabel->SetText(
            std::to_string(constructableModule ? constructableModule->ConstructorsCount() : 0));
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

void ModuleConstructionModal::OnDestroy() {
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
    d.Injected(&ModuleConstructionModal::container);
    d.Injected(&ModuleConstructionModal::modal);
    d.Injected(&ModuleConstructionModal::moduleView);
    d.Injected(&ModuleConstructionModal::cameraController);
    d.Injected(&ModuleConstructionModal::paramsContainer);
}

} // namespace Game::UI
