#include "Game/UI/Profiles/TraitOverlay.h"

#include "Game/Controller/Profiles/ProfilesController.h"
#include "Game/Data/Profiles/ProfilesInfo.h"
#include "Game/UI/Units/UnitOverlayElement.h"
#include "Game/View/Profiles/ProfileResolvers.h"
#include "Game/View/Units/UnitView.h"
#include "engine/runtime/Scope.h"

#include <algorithm>

namespace Game::UI {

void TraitOverlay::OnStart() {
    CauseOverlay::OnStart();
    profile = profiles->TryGet(&unitView->Unit());
    if (unitOverlay && profile)
        profile->OnTraitsChanged.AddListener(this, &TraitOverlay::ShowChange);
}

const Engine::Template* TraitOverlay::FindSign(const View::IAnimationResolver* cause, Engine::Scope& scope) const {
    const auto* const habit = dynamic_cast<const View::ITraitResolver*>(cause);
    Data::ITraitInfo* const info = habit ? profilesInfo->TryGet(habit->TraitId()) : nullptr;
    const auto entry = std::ranges::find(traits, habit ? habit->TraitId() : nullptr, &TraitSign::trait);
    if (!info || entry == traits.end())
        return nullptr;
    scope.Instance(*info);
    return &entry->sign;
}

void TraitOverlay::ShowChange() {
    const auto entry = std::ranges::find(changes, profile->Info().profile, &ChangeSign::profile);
    if (!unitView || entry == changes.end())
        return; // he has left: his signs are still vanishing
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
    d.Bases<CauseOverlay>();
    d.Authored<&TraitOverlay::traits, &TraitOverlay::changes>();
    d.Injected(&TraitOverlay::profiles, &TraitOverlay::profilesInfo);
}

} // namespace Game::UI
