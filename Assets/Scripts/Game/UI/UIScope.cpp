/*
 * Sets up the scope of the screens and turns events from the location, the quests and the feedback
 * service into windows. Configure registers the services; Bind runs once the scope is built,
 * because it fetches objects from it, and sets modals before it attaches the handlers that use it.
 * A tap on a module opens the window authored for it in modulesModals, while an upgrade falls back
 * to the general upgrade window. Bind also starts the tutorial scenarios, which OnDisable ends.
 */
#include "Game/UI/UIScope.h"

#include "Core/Modals/ModalsController.h"
#include "Game/Controller/Battles/BattlesController.h"
#include "Game/Controller/Quests/QuestsController.h"
#include "Game/UI/Modals/Stage.h"
#include "Game/UI/Modules/ModuleConstructionModal.h"
#include "Game/UI/Modules/ModuleUpgradeModal.h"
#include "Game/UI/Quests/QuestArchiveModal.h"
#include "Game/UI/Settings/FeedbackUI.h"
#include "Game/UI/Tutorial/Scenario.h"
#include "Game/View/Locations/LocationView.h"
#include "Game/View/Modules/ICustomModuleMechanic.h"
#include "engine/scene/Scene.h"
#include "packages/feedback/FeedbackController.h"

#include <algorithm>

namespace Game::UI {

void UIScope::Configure(Engine::Scope& scope) {
    // Windows stand in the scene of the screens, whichever one is active.
    scope.Instance(Object().GetScene());
    scope.EntryPoint<Core::ModalsController>();
    scope.Single<Stage>();
    scope.OnBuild([this](Engine::Scope& built) { Bind(built); });
}

void UIScope::Bind(Engine::Scope& scope) {
    modals = &scope.Get<Core::ModalsController>();
    auto& location = scope.Get<View::LocationView>();
    location.OnBuildIntent.AddListener(this, &UIScope::OnBuildIntent);
    location.OnModuleIntent.AddListener(this, &UIScope::OnModuleIntent);
    location.OnUpgradeIntent.AddListener(this, &UIScope::OnUpgradeIntent);
    if (auto* const feedback = Korvane::Services::FeedbackController::Instance())
        feedback->ShowReviewCustomAction = {this, &UIScope::ShowFeedback};
    scope.Get<Controller::QuestsController>().OnQuestArchived.AddListener(this, &UIScope::OnQuestArchived);
    // With one window on the stack and a free stage the answer is true; a second window makes the
    // size 2 and the answer false. The lambda holds its own copy of the modals pointer, so it
    // doesn't reach through this object.
    scope.Get<Controller::BattlesController>().isWatched = {modals, [modals = modals, &stage = scope.Get<Stage>()] {
                                                                return modals->Stack().size() == 1 &&
                                                                       stage.IsFree(); // the HUD alone
                                                            }};
    Tutorial::Scenarios::Instance().Init(scope);
}

void UIScope::OnDisable() {
    Tutorial::Scenarios::Instance().End();
}

void UIScope::OnQuestArchived(Controller::QuestController* quest) {
    // Quests of other types are archived without a window. The raw pointer is turned into a shared
    // one, so that the window can share ownership of the quest.
    if (quest->Info().Type() == Data::QuestType::Main)
        modals->Show<QuestArchiveModal>(quest->shared_from_this());
}

const UIScope::SimpleModal* UIScope::FindModal(const View::ModuleView& view) const {
    const auto isMeant = [&](const auto& modal) { return modal->id == view.Id(); };
    const auto modal = std::ranges::find_if(modulesModals, isMeant);
    // The first entry with the same id pointer decides. If it has no template, it counts as no
    // entry, so callers that get a pointer have something to show.
    return modal == modulesModals.end() || !(*modal)->info ? nullptr : modal->get();
}

// What such a window is about: the module, and what is special about it.
static Core::ModalArguments WithMechanics(View::ModuleView& view) {
    Core::ModalArguments arguments(&view);
    // A module may have several mechanics or none; with none, the module is the sole argument.
    for (auto* const mechanic : view.Object().GetAll<View::ICustomModuleMechanic>())
        arguments.Add(mechanic);
    return arguments;
}

void UIScope::OnBuildIntent(View::ModuleView* view) {
    modals->Show<ModuleConstructionModal>(view);
}

void UIScope::OnModuleIntent(View::ModuleView* view) {
    // Without a window of its own, a tapped module opens nothing. There is no general window to
    // fall back to here, unlike for upgrades.
    if (const SimpleModal* const modal = FindModal(*view))
        modals->Show(modal->info, modal->Arguments());
}

void UIScope::OnUpgradeIntent(View::ModuleView* view, Data::ModuleId* submodule, int level) {
    const SimpleModal* const own = FindModal(*view);
    // The module's own window gets the module and its mechanics here, not the entry's Arguments(),
    // which OnModuleIntent passes. The same template can thus be opened for two purposes.
    const Component* const shown =
        own ? modals->Show(own->info, *own->type, WithMechanics(*view)) : modals->Show<ModuleUpgradeModal>(view);
    // A module's own window need not contain a ModuleUpgradeModal. Then, or when no window was
    // shown or no submodule was named, nothing is highlighted.
    auto* const upgrade = shown ? shown->Object().Get<ModuleUpgradeModal>() : nullptr;
    if (upgrade && submodule)
        upgrade->Highlight(submodule, level);
}

// With true the player came from the settings, to give stars.
void UIScope::ShowFeedback(const Engine::Json& isForStars) {
    FeedbackUI* const window = modals->Show<FeedbackUI>();
    if (window && isForStars == Engine::Json(true))
        window->SetStoreRate();
}

void UIScope::SimpleModal::Describe(Engine::Description<SimpleModal>& d) {
    d.Authored<&SimpleModal::id, &SimpleModal::type, &SimpleModal::info>();
}

void UIScope::ShopModal::Describe(Engine::Description<ShopModal>& d) {
    d.Bases<SimpleModal>();
    d.Authored<&ShopModal::category>();
}

void UIScope::Describe(Engine::Description<UIScope>& d) {
    d.Bases<ScopeObject>();
    d.Authored<&UIScope::modulesModals>();
}

} // namespace Game::UI
