/*
 * Decides when a module can be built or upgraded by a tap, and which spot stands in its place
 * until then. OnStart sets up three conditions: the research, the previous sibling and the related
 * modules. Whatever fulfils one of them sets its flag and calls OnLevel, which derives both spots
 * and the collider from the flags and the level.
 */
#include "Game/View/Modules/UpgradableModule.h"

#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Research/ResearchController.h"
#include "Game/Data/Modules/ModuleInfo.h"
#include "Game/View/Looks/SpotClearing.h"
#include "Game/View/Modules/ModuleView.h"
#include "engine/scene/Collider.h"

#include <algorithm>

namespace Game::View {

using Controller::ModuleController;

void UpgradableModule::OnStart() {
    view = Object().Get<ModuleView>();
    if (!view)
        throw std::logic_error("An UpgradableModule needs a ModuleView beside it.");
    ModuleController& module = view->Module();
    for (const auto& related : relatedModules)
        if (related)
            related->Module().IsOwned().OnChanged.AddListener(this, &UpgradableModule::OnRelatedModule);
    // Both waits come before OnRelatedModule, whose call of OnLevel reads their flags; otherwise a
    // spot could appear too early.
    WaitForResearch();
    WaitForSibling();
    module.UpgradeDurationRemain().OnChanged.AddListener(this, &UpgradableModule::OnUpgradeDuration);
    module.Level().OnChanged.AddListener(this, &UpgradableModule::OnLevel);
    OnRelatedModule();
}

void UpgradableModule::WaitForResearch() {
    const Data::IResearchInfo* const research =
        researchController ? researchController->TryGetResearchOf(view->Module().Descriptor()) : nullptr;
    // No controller, or no research for this module, means there is nothing to wait for.
    if (!research || researchController->IsResearched(*research))
        return;
    isResearched = false;
    researchController->OnResearchEnd.AddListener(this, [this, research](const Data::IResearchInfo* ended) {
        // The event reports other research, too.
        if (ended != research)
            return;
        isResearched = true;
        OnLevel();
    });
}

void UpgradableModule::WaitForSibling() {
    const ModuleController& module = view->Module();
    if (isOwnSequential || !module.Parent())
        return;
    const auto& siblings = module.Parent()->Submodules();
    // Goes back from the nearest sibling to the first of the same kind. For kinds A, B, A and this
    // one at index 2, B is passed over and index 0 decides; older ones aren't asked.
    for (int i = module.SubmoduleIndex() - 1; i >= 0; i--) {
        ModuleController& sibling = *siblings[size_t(i)];
        if (sibling.Info().module != view->Id())
            continue;
        isPreviousSiblingOwned = sibling.IsOwned();
        if (!isPreviousSiblingOwned)
            sibling.Level().OnChanged.AddListenerOnce(this, [this] {
                isPreviousSiblingOwned = true;
                OnLevel();
            });
        return;
    }
}

void UpgradableModule::OnRelatedModule() {
    // Once true, it stays true, even if a related module is lost later. An empty list counts as
    // fulfilled, and so does an empty reference.
    isRelatedModulesOwned = isRelatedModulesOwned || std::ranges::all_of(relatedModules, [](const auto& related) {
                                return !related || related->IsOwned();
                            });
    OnLevel();
}

void UpgradableModule::OnUpgradeDuration(float remaining) {
    // When the time runs out and the level is still 0, the vacant spot comes back.
    if (remaining <= 0 && view->Module().Level() <= 0)
        ShowSpot(vacantView, vacantTemplate, true);
    else if (remaining > 0 && vacantView)
        std::exchange(vacantView, nullptr)->Destroy(); // the site takes its place at once
}

void UpgradableModule::OnLevel() {
    ModuleController& module = view->Module();
    const bool isBuilt = module.Level() > 0;
    const bool isReady = isPreviousSiblingOwned && isRelatedModulesOwned && isResearched;
    // A module that waits only for its sibling shows neither spot. One that waits for research
    // shows the pre-vacant spot, and the vacant one as well if it is sequential.
    ShowSpot(vacantView, vacantTemplate, !isBuilt && (isOwnSequential || (isReady && !module.IsUpgrading())));
    ShowSpot(preVacantView, preVacantTemplate, !isBuilt && !(isRelatedModulesOwned && isResearched));
    SetTappable(isBuilt ? upgrades == UpgradesType::Upgrade : isReady);
}

void UpgradableModule::ShowSpot(Engine::Ref<Engine::SceneObject>& spot, const Engine::Template& look, bool isShown) {
    // The reference itself tells whether the spot is there, so repeated calls neither make a
    // second one nor clear it twice. Without a template nothing happens.
    if (isShown == bool(spot) || !look)
        return;
    if (isShown)
        spot = &look.Make(Object());
    else
        SpotClearing::Clear(*std::exchange(spot, nullptr));
}

void UpgradableModule::SetTappable(bool isTappable) {
    // As with the spots, the collider's presence is the state.
    if (isTappable == bool(collider))
        return;
    if (!isTappable)
        return std::exchange(collider, nullptr)->Destroy();
    const Engine::Bounds floor = view->LocalBounds();
    collider = &Object().Add<Engine::Collider>();
    collider->center = floor.center;
    // Extents are half sizes: a floor 4 wide has an extent of 2 and gets a collider 4 wide.
    collider->size = floor.extents * 2;
}

void UpgradableModule::Describe(Engine::Description<UpgradableModule>& d) {
    d.Bases<Component>();
    d.Authored<&UpgradableModule::upgrades>();
    d.Authored("vacantView", &UpgradableModule::vacantTemplate);
    d.Authored("preVacantView", &UpgradableModule::preVacantTemplate);
    d.Authored<&UpgradableModule::isOwnSequential, &UpgradableModule::relatedModules>();
    d.Injected(&UpgradableModule::researchController, false);
}

} // namespace Game::View
