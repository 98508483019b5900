/*
 * Keeps the modules inside a module in step with the specialization chosen for the outer one. A
 * change of choice shows or hides what belongs to the undecided state, resets the modules that
 * weren't chosen, and starts building the chosen one.
 */
#include "Game/View/Modules/ModuleSpecializations.h"

#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Data/Ids/SpecializationId.h"
#include "Game/View/Modules/ModuleView.h"
#include "packages/helpers/Extensions/ExtensionsObject.h"

namespace Game::View {

View::ModuleView* ModuleSpecializations::ModuleView() const {
    return Object().Get<View::ModuleView>();
}

void ModuleSpecializations::OnStart() {
    ModuleView()->Module().specialization.Watch(this, &ModuleSpecializations::Specialize);
}

void ModuleSpecializations::Specialize(Data::SpecializationId* chosen) {
    for (const auto& view : nonSpecializedViews)
        Korvane::Helpers::Show(view, chosen == Data::SpecializationIds::None());

    // Cleared first, so that a choice without a matching view leaves no earlier one behind.
    currentSpecialization = nullptr;
    for (const auto& view : views)
        if (view && chosen && view->Id() == chosen->moduleId)
            currentSpecialization = view;
        else if (view)
            view->Module().Reset();
    if (!currentSpecialization)
        return;
    Controller::ModuleController& module = currentSpecialization->Module();
    // A module that has a level, or is on its way to one, isn't upgraded again by the same choice.
    if (module.Level() <= 0 && !module.IsUpgrading())
        module.Upgrade();
    currentSpecialization->UpdateView();
}

void ModuleSpecializations::Describe(Engine::Description<ModuleSpecializations>& d) {
    d.Bases<Component, ICustomModuleMechanic>();
    d.Authored<&ModuleSpecializations::nonSpecializedViews, &ModuleSpecializations::views,
               &ModuleSpecializations::blockingModule>();
}

} // namespace Game::View
