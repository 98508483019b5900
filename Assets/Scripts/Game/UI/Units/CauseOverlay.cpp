/*
 * Puts up a sign for the cause of a unit's current animation and takes it down at the next change.
 * The derived class picks the sign in FindSign.
 */
#include "Game/UI/Units/CauseOverlay.h"

#include "Game/UI/Units/UnitOverlay.h"
#include "Game/View/Units/UnitAnimatorController.h"
#include "Game/View/Units/UnitView.h"
#include "engine/runtime/Scope.h"

namespace Game::UI {

void CauseOverlay::OnStart() {
    unitOverlay = Object().Get<UnitOverlay>();
    auto* const animator = unitView->Object().GetInChildren<View::UnitAnimatorController>(true);
    // UpdateAnimation dereferences unitOverlay unchecked, which holds because it is subscribed
    // only when there is one.
    if (unitOverlay && animator)
        animator->OnActionAnimationChanged.AddListener(this, &CauseOverlay::UpdateAnimation);
}

void CauseOverlay::UpdateAnimation(Engine::AnimationClip*, const View::IAnimationResolver* resolver) {
    shown.Remove(*unitOverlay);
    // A new scope per change keeps what FindSign adds apart from earlier signs.
    Engine::Scope scope(container);
    if (const Engine::Template* const sign = FindSign(resolver, scope))
        shown.Show(*unitOverlay, *sign, scope);
}

void CauseOverlay::Describe(Engine::Description<CauseOverlay>& d) {
    d.Bases<Component>();
    d.Injected(&CauseOverlay::container, &CauseOverlay::unitView);
}

} // namespace Game::UI
