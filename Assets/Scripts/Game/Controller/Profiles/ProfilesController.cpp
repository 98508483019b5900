#include "Game/Controller/Profiles/ProfilesController.h"

#include "Game/Controller/Profiles/ProfilesAvailabilityController.h"
#include "Game/Controller/Profiles/TraitController.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Profiles/ProfilesInfo.h"
#include "Game/Data/Units/UnitInfo.h"
#include "packages/helpers/Extensions/ExtensionsList.h"

namespace Game::Controller {

ProfilesController::ProfilesController(const Data::LocationId& locationId, const Data::ProfilesInfo& info,
                                       Engine::Scope& container, UnitsController& units,
                                       ProfilesAvailabilityController& availability)
    : Manager(units), locationId(locationId), info(info), container(container) {
    // Who left the scene without giving up his place comes back as the one he was.
    units.OnUnitRemoved.RemoveListeners(this);
    units.OnUnitRemoved.AddListener(this, [this](UnitController* unit) {
        if (!keysManager.IsPersisted(*unit))
            Despawn(unit);
    });
    const auto apply = [this](const Data::ProfileId* profile, const ProfileAvailability& now) {
        AllowProfile(profile, now.IsAllowed());
    };
    for (const auto& [profile, now] : availability.All())
        apply(profile, now);
    availability.OnAvailabilityChanged.AddListener(this, apply);
}

void ProfilesController::AllowProfile(const Data::ProfileId* profile, bool isAllowed) {
    if (isAllowed)
        allowedProfiles.insert(profile);
    else
        allowedProfiles.erase(profile);
}

std::shared_ptr<ProfileController> ProfilesController::TryCreateController(UnitController* const& unit) {
    auto fitting = info.GetProfileInfos(&locationId);
    std::erase_if(fitting, [&](const auto& row) {
        return !allowedProfiles.contains(row->profile) || !unit->Info().Group()->IsWithin(*row->group);
    });
    if (fitting.empty())
        return nullptr;
    const auto profile = Engine::Make<ProfileController>(
        Korvane::Helpers::GetRandom(fitting),
        [this, unit](Data::TraitId* trait, ProfileController& whose) { return CreateTrait(trait, whose, *unit); });
    profile->AddTraits(profile->Info().EnumerateTraitIds(true));
    return profile;
}

std::shared_ptr<ITraitController> ProfilesController::CreateTrait(Data::TraitId* trait, ProfileController& profile,
                                                                  UnitController& unit) const {
    Data::ITraitInfo* const traitInfo = info.TryGet(trait);
    if (!traitInfo)
        return Engine::Make<TraitController>();
    Engine::Scope own(&container);
    own.Instance(unit);
    own.Instance(profile);
    own.Instance(*traitInfo);
    return TraitFactory::Resolve(own);
}

} // namespace Game::Controller
