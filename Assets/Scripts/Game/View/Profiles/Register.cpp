#include "Game/View/Profiles/LocomotionByTraitAnimations.h"
#include "Game/View/Profiles/ProfileFilters.h"
#include "Game/View/Profiles/ProfileResolvers.h"

namespace Game::View {

using Engine::Class;

void RegisterProfiles() {
    Class::Register<UnitWithProfile, UnitWithTait, TraitResolver, TraitAnimationResolver, IntentResolver,
                    IntentAnimationResolver, LocomotionByTraitAnimations>();
}

} // namespace Game::View
