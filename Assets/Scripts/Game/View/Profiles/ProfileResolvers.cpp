#include "Game/View/Profiles/ProfileResolvers.h"

#include "Game/Controller/Profiles/ProfilesController.h"
#include "Game/Controller/Units/IntentsController.h"
#include "Game/View/Interactions/IAction.h"

namespace Game::View {

using Answer = std::optional<IAnimationResolver::Choice>;

static Controller::UnitController* UnitOf(const IAction& action) {
    const IActorView* const actor = action.ActorView();
    return actor ? actor->Unit() : nullptr;
}

bool ITraitResolver::Check(const IAction& action) const {
    Controller::UnitController* const unit = UnitOf(action);
    const auto* const profile = unit ? profiles->TryGet(unit) : nullptr;
    return profile && profile->HasTrait(trait);
}

std::string ITraitResolver::Describe(const std::string& inner) const {
    return (trait ? trait->ToLocalizationId() : "TraitNull") + "[" + inner + "]";
}

bool IIntentResolver::Check(const IAction& action) const {
    const Controller::UnitController* const unit = UnitOf(action);
    return unit && intents->Has(*unit, intent);
}

Answer TraitResolver::TryResolve(IAction& action) const {
    return Check(action) ? ResolverBase::TryResolve(action) : std::nullopt;
}

Answer TraitAnimationResolver::TryResolve(IAction& action) const {
    return Check(action) ? AnimationResolverBase::TryResolve(action) : std::nullopt;
}

Answer IntentResolver::TryResolve(IAction& action) const {
    return Check(action) ? ResolverBase::TryResolve(action) : std::nullopt;
}

Answer IntentAnimationResolver::TryResolve(IAction& action) const {
    return Check(action) ? AnimationResolverBase::TryResolve(action) : std::nullopt;
}

void TraitResolver::Describe(Engine::Description<TraitResolver>& d) {
    d.Bases<ResolverBase>();
    d.Authored<&TraitResolver::trait>();
    d.Injected(&TraitResolver::profiles);
}

void TraitAnimationResolver::Describe(Engine::Description<TraitAnimationResolver>& d) {
    d.Bases<AnimationResolverBase>();
    d.Authored<&TraitAnimationResolver::trait>();
    d.Injected(&TraitAnimationResolver::profiles);
}

void IntentResolver::Describe(Engine::Description<IntentResolver>& d) {
    d.Bases<ResolverBase>();
    d.Authored<&IntentResolver::intent>();
    d.Injected(&IntentResolver::intents);
}

void IntentAnimationResolver::Describe(Engine::Description<IntentAnimationResolver>& d) {
    d.Bases<AnimationResolverBase>();
    d.Authored<&IntentAnimationResolver::intent>();
    d.Injected(&IntentAnimationResolver::intents);
}

} // namespace Game::View
