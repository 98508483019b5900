/*
 * Decides which of four signs stand over a unit: generator bars, progress, warning and waiting.
 * OnStart subscribes to the unit's generators, its following and its action, and changes in them
 * end in UpdateState, which hides the bars of full params and shows what GetSigns returns.
 * SetAction keeps raw pointers to other interfaces of the action, valid as long as the shared
 * pointer beside them holds it. ForgetAction therefore has to remove the listeners before it lets
 * the action go, on a change as well as on destruction.
 */
#include "Game/UI/Units/BusyOverlay.h"

#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Data/Params/ParamInfo.h"
#include "Game/Data/Units/CareInfos.h"
#include "Game/UI/Units/NecessityUI.h"
#include "Game/UI/Units/UnitOverlayElement.h"
#include "Game/View/Modules/ConstructableModule.h"
#include "Game/View/Modules/UsableModule.h"
#include "Game/View/Units/UnitView.h"
#include "engine/canvas/Fill.h"

#include <algorithm>

namespace Game::UI {

using View::InteractionMode;

void BusyOverlay::OnStart() {
    Controller::UnitController& unit = unitView->Unit();
    unit.OnGenerationStarted.AddListener(this, [this](Data::ParamId* id, Controller::IParam*) { AddGenerator(id); });
    unit.OnGenerationFinished.AddListener(this, &BusyOverlay::RemoveGenerator);
    // Generators that were running before this started won't be announced again, so they are added
    // by hand.
    for (const Controller::IParam* const generator : unit.Generators())
        AddGenerator(generator->Info()->id);
    unitView->IsFollowing().OnChanged.AddListener(this, &BusyOverlay::UpdateState);
    unitView->IsFollowed().OnChanged.AddListener(this, &BusyOverlay::UpdateState);
    unitView->Action().Watch(this, &BusyOverlay::SetAction);
}

// How far a unit has recovered is shown when it may go home.
void BusyOverlay::AddGenerator(Data::ParamId* id) {
    Controller::IParam* const param = unitView ? unitView->Unit().TryGetParam(id) : nullptr;
    // An empty list admits any param. An id that has a bar already is turned away below, so a
    // repeated start doesn't make a second one.
    const bool isShown = generators.empty() || std::ranges::count(generators, id) > 0;
    if (!param || !isShown || id == recoveryInfo->recoveryParam || paramGenerators.Contains(id))
        return;
    Engine::SceneObject& bar = necessityUI.Make(*generatorsPlace);
    bar.Get<NecessityUI>()->Init(*param->Info(), *param);
    bar.Get<NecessityUI>()->SetScaleRange(float(param->Info()->range.min), float(param->Info()->range.max));
    paramGenerators[id] = &bar;
    // A change of the value can carry the param over the limit in IsFull, which shows or hides the
    // bar. The bar, not this overlay, is named as the listener, which ties the subscription to the
    // bar that RemoveGenerator destroys.
    param->OnChanged.AddListener(&bar, [this] { UpdateState(); });
    UpdateState();
}

void BusyOverlay::RemoveGenerator(Data::ParamId* id) {
    // Params that were turned away in AddGenerator finish as well, and have no bar to remove.
    const auto* const bar = paramGenerators.Find(id);
    if (!bar)
        return;
    (*bar)->Destroy();
    paramGenerators.Remove(id);
    UpdateState();
}

void BusyOverlay::SetAction(const std::shared_ptr<View::IAction>& newAction) {
    // Has to come before the assignment, which may release the old action while listeners are
    // still attached to it. A null action is fine: the casts below then give null, and no action
    // is watched.
    ForgetAction();
    action = newAction;
    usage = dynamic_cast<View::Usage*>(action.get());
    // A building site shows by itself how far it is.
    if (!dynamic_cast<View::Construction*>(action.get()))
        actionWithProgress = dynamic_cast<View::IActionWithProgress*>(action.get());
    if (actionWithProgress) {
        actionWithProgress->Progress().Watch(this, &BusyOverlay::UpdateProgress);
        actionWithProgress->InProgress().OnChanged.AddListener(this, &BusyOverlay::UpdateState);
    }
    if (usage)
        usage->isActive.OnChanged.AddListener(this, &BusyOverlay::UpdateState);
    UpdateState();
}

void BusyOverlay::ForgetAction() {
    if (actionWithProgress) {
        actionWithProgress->Progress().OnChanged.RemoveListeners(this);
        actionWithProgress->InProgress().OnChanged.RemoveListeners(this);
    }
    if (usage)
        usage->isActive.OnChanged.RemoveListeners(this);
    actionWithProgress = nullptr;
    usage = nullptr;
    action = nullptr;
}

void BusyOverlay::UpdateProgress(float progress) {
    if (fill)
        fill->SetAmount(progress);
}

void BusyOverlay::UpdateState() {
    bool hasBars = false;
    // With one param at its maximum and another at half, the first bar is hidden and the second
    // keeps hasBars true.
    for (const auto& [id, bar] : paramGenerators) {
        bar->SetActive(!IsFull(id));
        hasBars |= !IsFull(id);
    }
    const Signs signs = GetSigns(hasBars);
    const auto show = [](const Engine::Ref<UnitOverlayElement>& element, bool isVisible) {
        if (element)
            element->IsVisible().Set(isVisible);
    };
    show(generatorsUI, signs.generators);
    show(progressUI, signs.progress);
    show(warningUI, signs.warning);
    show(waitingUI, signs.waiting);
}

// Nobody has to be told about what can't do him any more good. His needs grow meanwhile, too: he is never quite full.
bool BusyOverlay::IsFull(const Data::ParamId* id) const {
    const Controller::IParam* const param = unitView ? unitView->Unit().TryGetParam(id) : nullptr;
    constexpr double Nearly = 0.99;
    // With a maximum of 100 the limit is 99: at 99.5 the bar disappears, at 98 it is shown. A
    // param that can't be found counts as not full.
    return param && *param >= Nearly * double(param->Info()->range.max);
}

BusyOverlay::Signs BusyOverlay::GetSigns(bool hasBars) const {
    // The cases are tried in order, and fields that aren't named stay false. Progress gives way to
    // generator bars even when these are hidden for being full, since it asks for an empty map and
    // not for hasBars; such a unit shows neither.
    if (actionWithProgress && actionWithProgress->InProgress())
        return {.generators = hasBars, .progress = paramGenerators.IsEmpty() && IsProgressShown()};
    // NeedsOthers is true only with a usage, so it can be dereferenced here.
    if (NeedsOthers()) // nothing is wrong with who is still on his way to them
        return {.waiting = usage->isActive};
    if (!unitView)
        return {};
    return {.warning = unitView->IsFollowing().Value() == false, .waiting = unitView->IsFollowed().Value() == false};
}

// One bar for all who do something together.
bool BusyOverlay::IsProgressShown() const {
    // An action that isn't the use of a module has nobody to share a bar with, so it shows its
    // own.
    const View::UsableModule* const module = usage ? usage->Interactable() : nullptr;
    if (!module)
        return true;
    switch (module->Mode()) {
    case InteractionMode::OddServesEven:
        // Of the places 0, 1, 2 and 3, those at 0 and 2 show a bar, and the ones at 1 and 3 leave
        // it to them.
        return usage->isActive && module->IndexOf(usage->Info()) % 2 == 0;
    case InteractionMode::Solo:
        return usage->isActive;
    default:
        // The first companion carries the bar for the group: with two of them, the second shows
        // none. An empty list gives no bar.
        const auto companions = usage->Companions();
        return !companions.empty() && companions.front() == unitView.Get();
    }
}

bool BusyOverlay::NeedsOthers() const {
    const View::UsableModule* const module = usage ? usage->Interactable() : nullptr;
    // A module with a single activity has nobody to wait for, whatever its mode.
    return module && module->Activities().size() >= 2 &&
           (module->Mode() == InteractionMode::Collective || module->Mode() == InteractionMode::OddServesEven);
}

void BusyOverlay::Describe(Engine::Description<BusyOverlay>& d) {
    d.Bases<Component>();
    d.Authored<&BusyOverlay::waitingUI, &BusyOverlay::warningUI, &BusyOverlay::progressUI, &BusyOverlay::generatorsUI,
               &BusyOverlay::fill, &BusyOverlay::generatorsPlace, &BusyOverlay::necessityUI,
               &BusyOverlay::generators>();
    d.Injected(&BusyOverlay::recoveryInfo, &BusyOverlay::unitView);
}

} // namespace Game::UI
