// Gives the units of a location their characters: each new unit gets one of those that are allowed and fit its group.
#pragma once

#include "Core/Manager.h"
#include "Game/Controller/Profiles/ProfileController.h"
#include "Game/Data/Profiles/ProfileIds.h"

#include <set>

namespace Engine {
class Scope;
}
namespace Game::Data {
class ProfilesInfo;
}

namespace Game::Controller {

class UnitController;
class UnitsController;

struct ProfileAvailability;
class ProfilesAvailabilityController;

class ProfilesController final : public Core::Manager<ProfileController, UnitController*, UnitsController> {
public:
    ProfilesController(const Data::LocationId& locationId, const Data::ProfilesInfo& info, Engine::Scope& container,
                       UnitsController& units, ProfilesAvailabilityController& availability);

    // Counts for units that come from now on.
    void AllowProfile(const Data::ProfileId* profile, bool isAllowed);

protected:
    std::shared_ptr<ProfileController> TryCreateController(UnitController* const& unit) override;

private:
    std::shared_ptr<ITraitController> CreateTrait(Data::TraitId* trait, ProfileController& profile,
                                                  UnitController& unit) const;

    const Data::LocationId& locationId;
    const Data::ProfilesInfo& info;
    Engine::Scope& container;
    std::set<const Data::ProfileId*> allowedProfiles;
};

} // namespace Game::Controller
