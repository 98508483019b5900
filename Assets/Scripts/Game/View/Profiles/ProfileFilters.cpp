#include "Game/View/Profiles/ProfileFilters.h"

#include "Game/Controller/Profiles/ProfilesController.h"
#include "Game/Data/Profiles/ProfilesInfo.h"

namespace Game::View {

using Controller::UnitController;

bool UnitWithProfile::Fits(const UnitController& unit) const {
    const auto* const own = profiles->TryGet(const_cast<UnitController*>(&unit));
    return own && own->Info().profile == profile;
}

std::string UnitWithProfile::ToString() const {
    return profile ? profile->ToString() : "null";
}

void UnitWithProfile::Describe(Engine::Description<UnitWithProfile>& d) {
    d.Bases<IActorFilter>();
    d.Authored<&UnitWithProfile::profile>();
    d.Injected(&UnitWithProfile::profiles);
}

bool UnitWithTait::Fits(const UnitController& unit) const {
    const auto* const own = profiles->TryGet(const_cast<UnitController*>(&unit));
    return own && own->HasTrait(trait);
}

std::string UnitWithTait::ToString() const {
    return trait ? trait->ToString() : "null";
}

void UnitWithTait::Describe(Engine::Description<UnitWithTait>& d) {
    d.Bases<IActorFilter>();
    d.Authored<&UnitWithTait::trait>();
    d.Injected(&UnitWithTait::profiles);
}

} // namespace Game::View
