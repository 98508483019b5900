/*
 * Turns a module's level into what is seen of it. OnCreate links the view to the module above and
 * collects the level views, Init connects it to its controller, and from then on a change of level
 * or highlight goes through UpdateView to the level views, vacant signs and obstacles. Effects and
 * taps build on the same state, but what asks for Module() before Init throws.
 */
#include "Game/View/Modules/ModuleView.h"

#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Data/StyleInfo.h"
#include "Game/View/Camera/CameraMoveArea.h"
#include "Game/View/Effects/ScaleTween.h"
#include "Game/View/Locations/LocationView.h"
#include "Game/View/Looks/ModuleLevelParticleView.h"
#include "Game/View/Looks/ModuleLevelView.h"
#include "Game/View/Looks/ModuleVacantView.h"
#include "Game/View/Modules/ModuleSpecializations.h"
#include "engine/navigation/NavArea.h"

#include <stdexcept>

namespace Game::View {

using Engine::SceneObject;

void ModuleView::OnCreate() {
    // The search starts one object higher, as from here it would find this view itself.
    if (const SceneObject* const above = Object().Parent())
        parent = above->GetInParents<ModuleView>();
    if (parent)
        parent->submodules.push_back(this);
    // The order of the children decides their levels. What is put under the object later doesn't
    // become a level view.
    views.assign(Object().Children().begin(), Object().Children().end());
}

void ModuleView::Init(LocationView& location, Controller::ModuleController& controller) {
    locationView = &location;
    module = &controller;
    Object().name = controller.Descriptor().ToString();
    // Comes last, because UpdateView needs the module set above.
    controller.Level().Watch(this, &ModuleView::UpdateView);
}

Controller::ModuleController& ModuleView::Module() const {
    if (!module)
        throw std::logic_error("The location hasn't registered the module at " + Object().Path() + " yet.");
    return *module;
}

Controller::ModuleState& ModuleView::State() const {
    return Module();
}

bool ModuleView::IsOwned() const {
    return Module().IsOwned();
}

std::vector<ModuleView*> ModuleView::ForceEffectModuleViews() const {
    std::vector<ModuleView*> all;
    for (const auto& view : forceEffectModules)
        if (view)
            all.push_back(view.Get());
    return all;
}

void ModuleView::SetHighlighted(bool highlighted) {
    isHighlighted = highlighted;
    UpdateView();
    // OnFrame shows the highlight anew each frame, so it is ended here, after the flag is down.
    if (!highlighted)
        highlight.End();
}

void ModuleView::UpdateView() {
    const int level = Module().Level();
    // A highlighted module at level 0 is drawn as level 1; one at level 3 stays as it is.
    const bool isPreview = isHighlighted && level < 1;
    // Obstacles go off before the preview appears and come back only after it is gone, so that it
    // never blocks the way in between.
    if (isPreview)
        EnableObstacles(false);
    UpdateLevelViews(isPreview ? 1 : level);
    for (SceneObject* const child : Object().Children())
        if (child->Get<ModuleVacantView>())
            child->SetActive(!isPreview); // its sign would stick out of what is shown
    if (!isPreview)
        EnableObstacles(true);
}

// What is only shown stands in nobody's way. Submodules look after their own.
void ModuleView::EnableObstacles(bool areEnabled) const {
    for (auto* const obstacle : Object().GetAllInChildren<Engine::NavObstacle>(true))
        if (obstacle->Object().GetInParents<ModuleView>() == this)
            obstacle->SetEnabled(areEnabled);
}

void ModuleView::OnFrame() {
    // The style may be missing, as its injection is optional; then nothing blinks.
    if (isHighlighted && styleInfo)
        highlight.Show(Object(), (IsOwned() ? styleInfo->highlightOwned : styleInfo->highlightVacant).material);
}

void ModuleView::UpdateLevelViews(int level) {
    for (const auto& view : views) {
        if (!view)
            continue;
        if (auto* const levelView = view->Get<ModuleLevelView>())
            levelView->ApplyLevel(level);
        else
            view->SetActive(level > 0);
    }
    // The chosen specialization has a level of its own, so it draws itself and isn't given this
    // one.
    if (const auto* const specializations = Object().Get<ModuleSpecializations>())
        if (ModuleView* const current = specializations->CurrentSpecialization())
            current->UpdateView();
}

SceneObject* ModuleView::LevelView(int level) const {
    // With three children, level 3 gives the one at index 2, while levels 0 and 4 give none.
    return level >= 1 && level <= int(views.size()) ? views[size_t(level) - 1].Get() : nullptr;
}

void ModuleView::ShowEffect(int level, const Engine::Callback<void()>& onEndEffect) {
    SceneObject* const newest = LevelView(level);
    if (!newest)
        return;
    // The earlier views learn the new level, too, so that they can make room for the newest.
    for (int i = 1; i <= level; i++)
        if (SceneObject* const view = LevelView(i))
            if (auto* const levelView = view->Get<ModuleLevelView>())
                levelView->ApplyLevel(level);
    // The listener is added before the tween plays, so that its end can't be missed. It holds a
    // copy of the callback, since the caller's may be gone by then.
    if (auto* const tween = newest->Get<ScaleTween>()) {
        tween->onTweenEnd.AddListenerOnce(this, [onEndEffect] { onEndEffect(); });
        tween->PlayScale();
    }
    if (auto* const particles = Object().Get<ModuleLevelParticleView>())
        particles->UpgradeParticlePlay();
}

void ModuleView::PlayEffect() {
    ShowEffect(Module().Level());
}

void ModuleView::HideLevelView(int level) {
    // A view without a ScaleTween stays as it is.
    if (const SceneObject* const view = LevelView(level))
        if (auto* const tween = view->Get<ScaleTween>())
            tween->ResetToZero();
}

void ModuleView::OnPointerClick(const Engine::Touch& touch) {
    const auto* const player = Object().GetInParents<CameraMoveArea>();
    // A drag is no tap, and under a CameraMoveArea the touch must also be aimed. Before Init there
    // is no location to tell, so the tap is dropped.
    const bool isMeant = !touch.isDragging && (!player || player->IsAimed(touch));
    if (isMeant && locationView)
        locationView->Interact(*this);
}

void ModuleView::Describe(Engine::Description<ModuleView>& d) {
    d.Bases<ModuleViewEntity>();
    d.Authored<&ModuleView::forceEffectModules>();
    d.Injected(&ModuleView::styleInfo, false);
}

} // namespace Game::View
