#include "Game/UI/Profiles/TraitOverlay.h"

#include "Game/Controller/Profiles/ProfilesController.h"
#include "Game/Data/Profiles/ProfilesInfo.h"
#include "Game/UI/Units/UnitOverlay.h"
#include "Game/UI/Units/UnitOverlayElement.h"
#include "Game/View/Profiles/ProfileResolvers.h"
#include "Game/View/Units/UnitAnimatorController.h"
#include "Game/View/Units/UnitView.h"
#include "engine/runtime/Scope.h"

#include <algorithm>

namespace Game::UI {

void TraitOverlay::OnStart() {
    unitOverlay = Object().Get<UnitOverlay>();
    if (!unitOverlay)
        return;
    if (auto* const animator = unitView->Object().GetInChildren<View::UnitAnimatorController>(true))
        animator->OnActionAnimationChanged.AddListener(this, &TraitOverlay::UpdateAnimation);
    profile = profiles->TryGet(&unitView->Unit());
    if (profile)
        profile->OnTraitsChanged.AddListener(this, &TraitOverlay::ShowChange);
}

void TraitOverlay::UpdateAnimation(Engine::AnimationClip*, const View::IAnimationResolver* resolver) {
    shown.Remove(*unitOverlay);
    const auto* const cause = dynamic_cast<const View::ITraitResolver*>(resolver);
    Data::ITraitInfo* const info = cause ? profilesInfo->TryGet(cause->TraitId()) : nullptr;
    const auto entry = std::ranges::find(traits, cause ? cause->TraitId() : nullptr, &TraitSign::trait);
    if (!info || entry == traits.end())
        return;
    Engine::Scope scope(container);
    scope.Instance(*info);
    shown.Show(*unitOverlay, entry->sign, scope);
}

void TraitOverlay::ShowChange() {
    const auto entry = std::ranges::find(changes, profile->Info().profile, &ChangeSign::profile);
    if (entry == changes.end())
        return;
    Engine::Scope scope(container);
    scope.Instance(*profile);
    shown.Show(*unitOverlay, entry->sign, scope).IsVisible().OnChanged.AddListenerOnce(this, [this] {
        shown.Remove(*unitOverlay);
    });
}

void TraitOverlay::TraitSign::Describe(Engine::Description<TraitSign>& d) {
    d.Authored<&TraitSign::trait, &TraitSign::sign>();
}

void TraitOverlay::ChangeSign::Describe(Engine::Description<ChangeSign>& d) {
    d.Authored<&ChangeSign::profile, &ChangeSign::sign>();
}

void TraitOverlay::Describe(Engine::Description<TraitOverlay>& d) {
    d.Bases<Component>();
    d.Authored<&TraitOverlay::traits, &TraitOverlay::changes>();
    d.Injected(&TraitOverlay::container);
    d.Injected(&TraitOverlay::unitView);
    d.Injected(&TraitOverlay::profiles);
    d.Injected(&TraitOverlay::profilesInfo);
}

} // namespace Game::UI
