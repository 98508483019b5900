#include "Game/Data/Profiles/ProfilesInfo.h"

namespace Game::Data {

using Engine::Class;

void RegisterProfiles() {
    Class::Register<ProfileIds, TraitIds, ProfilesInfo>();
    Class::Register<TraitInfo, ChangeTraitInfo, PeriodicIntentTraitInfo>();
    Class::Register<Traits::One, Traits::All, Traits::AllListed, Traits::Any, Traits::AnyListed>();
}

} // namespace Game::Data
