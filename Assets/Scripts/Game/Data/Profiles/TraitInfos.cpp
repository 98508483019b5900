#include "Game/Data/Profiles/TraitInfos.h"

namespace Game::Data {

void ITraitInfo::Describe(Engine::Description<ITraitInfo>& d) {
    Info::Describe(d);
    d.Authored<&ITraitInfo::icon, &ITraitInfo::avatar>();
}

void TraitInfo::Describe(Engine::Description<TraitInfo>& d) {
    d.Bases<ITraitInfo>();
}

void ChangeTraitInfo::Describe(Engine::Description<ChangeTraitInfo>& d) {
    d.Bases<ITraitInfo>();
    d.Authored<&ChangeTraitInfo::changePeriod>();
}

void PeriodicIntentTraitInfo::Describe(Engine::Description<PeriodicIntentTraitInfo>& d) {
    d.Bases<ITraitInfo>();
    d.Authored<&PeriodicIntentTraitInfo::intent, &PeriodicIntentTraitInfo::period>();
}

} // namespace Game::Data
