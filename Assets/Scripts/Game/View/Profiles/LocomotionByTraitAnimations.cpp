#include "Game/View/Profiles/LocomotionByTraitAnimations.h"

#include "Game/Controller/Profiles/ProfilesController.h"
#include "Game/Controller/Profiles/TraitController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/View/Interactions/AnimatorControllerBase.h"
#include "Game/View/Units/UnitView.h"

namespace Game::View {

void LocomotionByTraitAnimations::OnStart() {
    animator = Object().Get<AnimatorControllerBase>();
    const auto* const view = Object().GetInParents<UnitView>();
    Controller::ProfileController* const profile = animator && view ? profiles->TryGet(&view->Unit()) : nullptr;
    if (!profile)
        return;
    profile->OnTraitsChanged.AddListener(this, &LocomotionByTraitAnimations::SetTraits, profile->Traits());
    units->OnUnitPersisted.AddListener(this, [this, view](Controller::UnitController* unit, bool isPersisted) {
        if (!isPersisted && unit == &view->Unit())
            UnsetAnimations();
    });
}

void LocomotionByTraitAnimations::SetTraits(const std::vector<std::shared_ptr<Controller::ITraitController>>& traits) {
    for (const auto& trait : traits)
        for (const TraitAnimations& each : traitedAnimations) {
            if (!trait->Info() || trait->Info()->Id() != each.trait)
                continue;
            if (each.idle)
                animator->Replace("Idle", each.idle);
            if (each.walk)
                animator->Replace("Walk", each.walk);
            if (each.run)
                animator->Replace("Run", each.run);
        }
}

void LocomotionByTraitAnimations::UnsetAnimations() {
    for (const char* const mock : {"Idle", "Walk", "Run"})
        animator->Replace(mock, nullptr);
}

void LocomotionByTraitAnimations::TraitAnimations::Describe(Engine::Description<TraitAnimations>& d) {
    d.Authored<&TraitAnimations::trait, &TraitAnimations::idle, &TraitAnimations::walk, &TraitAnimations::run>();
}

void LocomotionByTraitAnimations::Describe(Engine::Description<LocomotionByTraitAnimations>& d) {
    d.Bases<Component>();
    d.Authored<&LocomotionByTraitAnimations::traitedAnimations>();
    d.Injected(&LocomotionByTraitAnimations::units, &LocomotionByTraitAnimations::profiles);
}

} // namespace Game::View
