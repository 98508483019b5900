#include "Game/View/Modules/ModuleAnimatorController.h"

#include "Game/View/Interactions/IInteractable.h"
#include "Game/View/Modules/ModuleView.h"

namespace Game::View {

void ModuleAnimatorController::OnCreate() {
    AnimatorControllerBase::OnCreate();
    const auto* const module = Object().GetInParents<ModuleView>();
    if (!module)
        return;
    for (IInteractable* const interactable : module->Object().GetAll<IInteractable>())
        interactable->WatchActions(this, [this, interactable](IAction* action) {
            SetActionCustom(interactable->TryGetAction(action->Info()));
        });
}

void ModuleAnimatorController::Describe(Engine::Description<ModuleAnimatorController>& d) {
    d.Bases<AnimatorControllerBase>();
}

} // namespace Game::View
