/*
 * Shows a module's parts as toggles and keeps the rest of the window in step with the selected
 * one. Switching a toggle on leads to SetSubmodule, which moves listeners, light and camera to the
 * new part and then redraws its effects, the forecast for the whole module, the progress bar and
 * the button. A successful trade leads to Upgrade, and level changes come back through
 * OnSubmoduleLevel and OnModuleLevel. The redrawing methods read selectedSubmodule, so it must be
 * set before they run; it stays null when there are no parts.
 */
#include "Game/UI/Modules/ModuleUpgradeModal.h"

#include "Core/Trade/MoneyKinds.h"
#include "Core/Trade/TradeButton.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Modules/ModuleForecast.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Params/IParamsContainer.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Ids/SpecializationId.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/Data/Modules/ModuleInfo.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/Data/Units/UnitsInfo.h"
#include "Game/UI/Controls/SliderUI.h"
#include "Game/UI/Modules/ModuleToggle.h"
#include "Game/UI/Modules/ModuleUI.h"
#include "Game/UI/Modules/StaffLimitWarning.h"
#include "Game/UI/Modules/SubmodulesOrder.h"
#include "Game/UI/Params/ParamLegendUI.h"
#include "Game/UI/Params/ParamUI.h"
#include "Game/View/Camera/CameraController.h"
#include "Game/View/Modules/ModuleArea.h"
#include "Game/View/Modules/ModuleView.h"
#include "engine/canvas/Rectangle.h"
#include "engine/canvas/Selectable.h"
#include "engine/canvas/Toggle.h"
#include "engine/runtime/Scope.h"
#include "packages/helpers/Extensions/ExtensionsObject.h"
#include "packages/localization/LocalizeText.h"

#include <algorithm>

namespace Game::UI {

using Controller::IParam;
using Controller::ModuleController;
using Data::LinkedParamPurpose;
using Data::ParamEffect;
using Data::ParamId;
using Data::ParamInfo;
using Engine::SceneObject;
using View::ModuleView;

namespace {

// Goes through a copy of the list, as destroying a line may change the original. Old lines must be
// gone before new ones are added, because ReserveLines and UpdateModuleUI look at the children
// afterwards.
void Clear(SceneObject& place) {
    for (SceneObject* const line : std::vector(place.Children()))
        line->Destroy();
}

// Gives 0 for a null parameter as well as for one the grade has no effect on.
double ValueOf(const Data::ModuleInfo::Grade& grade, const ParamId* param) {
    const ParamEffect* const effect = param ? grade.TryGetSince(param) : nullptr;
    return effect ? effect->value : 0;
}

} // namespace

// Only stores the wish. FirstToSelect reads it once, during OnStart, so a later call changes
// nothing.
void ModuleUpgradeModal::Highlight(Data::ModuleId* moduleId, int lvl) {
    selectedModuleId = moduleId;
    selectedModuleLvl = lvl;
}

void ModuleUpgradeModal::OnStart() {
    if (moduleUI)
        moduleUI->SetView(*moduleView);
    // The button does the trading; the part is upgraded only once that has succeeded.
    if (submoduleUpgradeButton)
        submoduleUpgradeButton->OnTraded.AddListener(this, [this](const Core::Money&, bool success) {
            if (success)
                Upgrade();
        });
    // Every such part is watched, not just the selected one, since a level gained anywhere changes
    // the whole module's numbers and the progress.
    for (ModuleController* const part : moduleView->Module().Submodules())
        if (!Data::SpecializationIds::TryGetOf(part->Info().module))
            part->Level().OnChanged.AddListener(this, &ModuleUpgradeModal::OnSubmoduleLevel);
    MakeToggles();
    if (submoduleToggles.empty()) {
        togglesPlace->Destroy();
    } else {
        ModuleToggle& first = FirstToSelect();
        first.Toggle()->SetOn(true);
        // SetOn normally selects the part through the toggle's listener. If the toggle was already
        // on, there may be no change to report, and the part has to be selected by hand.
        if (!selectedSubmodule)
            SetSubmodule(first.ModuleView());
    }
    ShowLegend();
    WatchStaff();
    moduleView->Module().Level().Watch(this, &ModuleUpgradeModal::OnModuleLevel);
}

void ModuleUpgradeModal::MakeToggles() {
    for (ModuleView* const view : SubmodulesInOrder(*moduleView)) {
        // The first part takes the toggle already in the window, and each further part a copy of
        // it. Each gets its view before it starts, as ModuleToggle needs.
        ModuleToggle& toggle = submoduleToggles.empty()
                                   ? *togglesPlace->GetInChildren<ModuleToggle>(true)
                                   : *submoduleToggles.front()->Object().Copy(nullptr, container).Get<ModuleToggle>();
        toggle.SetView(*view);
        toggle.Object().name = view->Module().Info().LocalizationNameId();
        submoduleToggles.push_back(&toggle);
    }
    // Only now, so that no copy begins with what happens to the first one.
    for (ModuleToggle* const toggle : submoduleToggles)
        toggle->Toggle()->OnValueChanged.AddListener(this, [this, toggle](bool isOn) {
            if (isOn)
                SetSubmodule(toggle->ModuleView());
        });
}

// Needs at least one toggle. If two parts of the same kind are at levels 1 and 2 and level 2 was
// asked for, the second is taken; without a match it is the first toggle.
ModuleToggle& ModuleUpgradeModal::FirstToSelect() const {
    const auto isAskedFor = [this](const ModuleToggle* toggle) {
        return toggle->ModuleView()->Id() == selectedModuleId &&
               toggle->ModuleView()->Module().Level() == selectedModuleLvl;
    };
    const auto found = std::ranges::find_if(submoduleToggles, isAskedFor);
    return found == submoduleToggles.end() ? *submoduleToggles.front() : **found;
}

// What the parts of the module are good for, the dearest one's first.
void ModuleUpgradeModal::ShowLegend() {
    if (!hintLegendPlace)
        return;
    std::vector<ModuleController*> parts = moduleView->Module().Submodules();
    std::erase_if(parts, [](const ModuleController* part) {
        return Data::SpecializationIds::TryGetOf(part->Info().module) != nullptr;
    });
    // Sorts by the soft money value of the first grade, lowest number first. Being stable, it
    // leaves parts with equal values in the order the module gave them.
    std::ranges::stable_sort(parts, {}, [](const ModuleController* part) {
        return ValueOf(part->Info().GetGrade(0), Data::ParamIds::MoneySoft());
    });
    std::vector<ParamId*> params;
    for (const ModuleController* const part : parts)
        for (const auto& grade : part->Info().grades)
            for (const ParamEffect& effect : grade.after)
                if (!std::ranges::count(params, effect.param) && !std::ranges::count(ignoreShowParams, effect.param))
                    params.push_back(effect.param);
    for (const ParamId* const param : params)
        legendParamPrefab.Make(*hintLegendPlace, container).Get<ParamLegendUI>()->Show(*param);
    // With nothing to explain, the toggle that opens the legend can't be used.
    if (auto* const opener = hintLegendPlace->GetInParents<Engine::Toggle>())
        opener->SetInteractable(!params.empty());
}

// Watches one kind of unit at most: the first in limitStaffWarningIds whose home is this module.
// Without one, no listener is added, so CheckCountStaff can rely on limitStaffId being set.
void ModuleUpgradeModal::WatchStaff() {
    if (!limitStaffWarning)
        return;
    const auto worksHere = [this](const Data::UnitId* unit) {
        const auto info = units->Info().TryGet(moduleView->Module().Info().location, unit);
        return info && info->HomeModuleId() == moduleView->Id();
    };
    const auto worker = std::ranges::find_if(limitStaffWarningIds, worksHere);
    if (worker == limitStaffWarningIds.end())
        return;
    limitStaffId = *worker;
    limitStaffWarning->SetLable(limitStaffId->ToLocalizationId());
    units->OnUnitAdded.AddListener(this, &ModuleUpgradeModal::CheckCountStaff);
    units->OnUnitRemoved.AddListener(this, &ModuleUpgradeModal::CheckCountStaff);
    // While there are no units at all the warning is left as it is, until the first one is added
    // or removed.
    if (!units->All().empty())
        CheckCountStaff();
}

void ModuleUpgradeModal::CheckCountStaff() {
    limitStaffWarning->Object().SetActive(units->GetCountAll(limitStaffId) <= 0);
}

void ModuleUpgradeModal::SetSubmodule(ModuleView* view) {
    // Has to come first: it still needs the old part and its requirements, which are replaced
    // below.
    LeaveSubmodule();
    submoduleUI->SetView(*view);
    Korvane::Helpers::Show(submoduleAreaEffectUI, view->Object().Get<View::ModuleArea>());
    selectedSubmodule.Set(view);

    // Each requirement can change what the button allows, so all are listened to for as long as
    // this part is selected.
    requirements = FindRequirements(view->Module());
    for (IParam* const param : requirements)
        param->OnChanged.AddListener(this, &ModuleUpgradeModal::UpdateInteractableUI);

    view->SetHighlighted(true);
    cameraController->SetTarget(&view->Object(), &moduleView->Object(), screenCenter, 1);
    UpdateSubmoduleUI();
    UpdateModuleUI();
    // Selecting a part changes no level, so the bar has nothing to animate.
    UpdateProgress(false);
    UpdateInteractableUI();
}

void ModuleUpgradeModal::LeaveSubmodule() {
    // The exchange empties the list, so leaving a second time, as when the window is destroyed,
    // doesn't remove the listeners again.
    for (IParam* const param : std::exchange(requirements, {}))
        param->OnChanged.RemoveListener(this, &ModuleUpgradeModal::UpdateInteractableUI);
    // The view may already be gone by the time the window closes, hence the check before touching
    // it.
    if (ModuleView* const view = selectedSubmodule; view && !view->Object().IsDestroyed())
        view->SetHighlighted(false);
}

void ModuleUpgradeModal::OnSubmoduleLevel() {
    UpdateSubmoduleUI();
    UpdateModuleUI();
    UpdateProgress(true);
    UpdateInteractableUI();
}

void ModuleUpgradeModal::OnModuleLevel() {
    // The module itself can be the selected part; then its own effects and the button have to be
    // redrawn too.
    if (selectedSubmodule == moduleView) {
        OnSubmoduleLevel();
        return;
    }
    UpdateModuleUI();
    UpdateProgress(false);
}

void ModuleUpgradeModal::Upgrade() {
    selectedSubmodule.Value()->Module().Upgrade();
    // The button depends on IsUpgrading, which nothing here listens to, so it is refreshed by hand
    // without waiting for a level change.
    UpdateInteractableUI();
}

void ModuleUpgradeModal::UpdateSubmoduleUI() {
    Clear(*submoduleEffectsPlace);
    if (!selectedSubmodule)
        return;
    ModuleController& module = selectedSubmodule.Value()->Module();
    for (const auto& [param, now, next, isMultiplier] : Preview(module, module.Level()))
        if (IsShownFor(param))
            AddLine(*submoduleEffectsPlace).Show(*param, now, next, isMultiplier, {}, true);
    ReserveLines();

    const bool canRise = module.IsNextGradeAvailable();
    if (submoduleUpgradeButton) {
        submoduleUpgradeButton->Object().SetActive(canRise);
        if (canRise) {
            const auto price = module.TryGetPrice();
            // A grade without a price is offered as free, so the button isn't handed a null price.
            submoduleUpgradeButton->SetMoney(price ? price : std::make_shared<Core::MoneyFree>());
        }
    }
    Korvane::Helpers::Show(maxLevelPanel, !canRise);
    // Level 0 means the part is yet to be bought, so the label speaks of buying instead of
    // upgrading.
    Say(submoduleUpgradeLabel, module.Level() == 0 ? submoduleBuyFormat : submoduleUpgradeFormat);
}

void ModuleUpgradeModal::UpdateModuleUI() {
    Clear(*moduleEffectsPlace);
    const Data::ParamsInfo& paramsInfo = paramsContainer->ParamsInfo();
    for (const ParamId* const root : locationsInfo->rootParams) {
        const ParamInfo* info = paramsInfo.TryGet(root);
        if (!info || std::ranges::count(ignoreParams, root))
            continue;
        // A root parameter with a linked generator is represented by that generator. ignoreParams
        // was checked against the root, so listing the generator there has no effect here.
        if (const ParamInfo* const generator = paramsInfo.TryGet(info->TryGet(LinkedParamPurpose::Generator)))
            info = generator;

        const ModuleView* const part = selectedSubmodule;
        const auto preview = PreviewWhole(moduleView->Module(), *info->id, part ? &part->Module() : nullptr);
        // A parameter that is 0 now and stays 0 gets no line. Negative values are shown as
        // positive amounts: from -5 to -8 becomes 5 and 8.
        if (preview.now > 0 || preview.next != preview.now)
            AddLine(*moduleEffectsPlace)
                .Show(*info->id, std::abs(preview.now), preview.now < 0 ? -preview.next : preview.next, false,
                      moduleEffectsLabelColor);
    }
    // Without lines the whole place is hidden; it comes back as soon as a later redraw adds one.
    moduleEffectsPlace->SetActive(!moduleEffectsPlace->Children().empty());
}

// Adds up levels against grades. Parts with 3 and 4 grades at levels 1 and 2 give 3 of 7; the
// module itself counts only if it has more than one grade.
void ModuleUpgradeModal::UpdateProgress(bool isAnimated) {
    if (!submodulesUpgradeProgress)
        return;
    size_t grades = 0;
    int levels = 0;
    const auto add = [&](ModuleController& module) {
        grades += module.Info().grades.size();
        levels += module.Level();
    };
    ModuleController& whole = moduleView->Module();
    std::ranges::for_each(whole.Submodules(), [&](ModuleController* part) { add(*part); });
    if (whole.Info().grades.size() > 1)
        add(whole);
    submodulesUpgradeProgress->Refresh(0, float(grades), float(levels), isAnimated);
}

void ModuleUpgradeModal::UpdateInteractableUI() {
    if (!selectedSubmodule)
        return;
    ModuleController& module = selectedSubmodule.Value()->Module();
    const std::vector<ParamId*> failures = module.GetNextGradeFailures();
    const std::string warning = ShowWarnings(limitWarnings, failures);
    if (submoduleUpgradeButton)
        submoduleUpgradeButton->SetInteractable(failures.empty() && !module.IsUpgrading(),
                                                module.IsUpgrading() ? "tip_upgrading" : warning);
    // For their level looks, toggles listen only to money and their own level. Changes in other
    // requirements, and in which part is selected, reach them through here.
    for (ModuleToggle* const toggle : submoduleToggles)
        toggle->UpdateView();
}

// A root parameter belongs to the module's list and is left out here, unless ignoreParams names
// it: then UpdateModuleUI skips it and the part shows it. ignoreShowParams hides a parameter from
// parts in either case.
bool ModuleUpgradeModal::IsShownFor(const ParamId* param) const {
    const bool isOfModule = locationsInfo->IsRootParamId(param) && !std::ranges::count(ignoreParams, param);
    return !isOfModule && !std::ranges::count(ignoreShowParams, param);
}

// Room for the part that has most to say: whoever looks at one after the other finds them where they were.
void ModuleUpgradeModal::ReserveLines() const {
    const auto& lines = submoduleEffectsPlace->Children();
    auto* const place = submoduleEffectsPlace->Get<Engine::Rectangle>();
    const auto* const line = lines.empty() ? nullptr : lines.front()->Get<Engine::Rectangle>();
    if (!place || !line)
        return; // some windows show no lines
    size_t most = lines.size();
    for (const ModuleToggle* const toggle : submoduleToggles) {
        ModuleController& part = toggle->ModuleView()->Module();
        most = std::max(most, size_t(std::ranges::count_if(Preview(part, part.Level()), [this](const auto& preview) {
                            return IsShownFor(preview.param);
                        })));
    }
    place->preferred.y = float(most) * line->preferred.y;
}

ParamUI& ModuleUpgradeModal::AddLine(SceneObject& place) {
    // The place decides the prefab, so lines for the module and for a part can look different.
    const bool isOfModule = &place == moduleEffectsPlace.Get();
    return *(isOfModule ? moduleParamPrefab : paramPrefab).Make(place, container).Get<ParamUI>();
}

// Gives back what SetSubmodule took: listeners, light and camera. Release gets the same module
// object that was passed to SetTarget.
void ModuleUpgradeModal::OnDestroy() {
    LeaveSubmodule();
    cameraController->Release(moduleView->Object());
}

void ModuleUpgradeModal::Describe(Engine::Description<ModuleUpgradeModal>& d) {
    d.Bases<Component>();
    d.Authored<&ModuleUpgradeModal::closeButton, &ModuleUpgradeModal::moduleUI, &ModuleUpgradeModal::moduleEffectsPlace,
               &ModuleUpgradeModal::moduleEffectsLabelColor, &ModuleUpgradeModal::submodulesUpgradeProgress,
               &ModuleUpgradeModal::hintLegendPlace, &ModuleUpgradeModal::legendParamPrefab,
               &ModuleUpgradeModal::submoduleAreaEffectUI, &ModuleUpgradeModal::paramPrefab,
               &ModuleUpgradeModal::moduleParamPrefab, &ModuleUpgradeModal::submoduleUI,
               &ModuleUpgradeModal::submoduleEffectsPlace, &ModuleUpgradeModal::togglesPlace,
               &ModuleUpgradeModal::submoduleUpgradeButton, &ModuleUpgradeModal::maxLevelPanel,
               &ModuleUpgradeModal::submoduleUpgradeLabel, &ModuleUpgradeModal::submoduleBuyFormat,
               &ModuleUpgradeModal::submoduleUpgradeFormat, &ModuleUpgradeModal::limitWarnings,
               &ModuleUpgradeModal::limitStaffWarningIds, &ModuleUpgradeModal::limitStaffWarning,
               &ModuleUpgradeModal::ignoreParams, &ModuleUpgradeModal::ignoreShowParams,
               &ModuleUpgradeModal::screenCenter>();
    // What the window works out while open, such as the toggles, the requirements and the selected
    // part, is in neither list.
    d.Injected(&ModuleUpgradeModal::container, &ModuleUpgradeModal::paramsContainer, &ModuleUpgradeModal::locationsInfo,
               &ModuleUpgradeModal::moduleView, &ModuleUpgradeModal::cameraController, &ModuleUpgradeModal::units);
}

} // namespace Game::UI
