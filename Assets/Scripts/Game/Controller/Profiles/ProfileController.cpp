#include "Game/Controller/Profiles/ProfileController.h"

#include "Game/Controller/Profiles/TraitController.h"
#include "Game/Data/Profiles/ProfilesInfo.h"

#include <algorithm>

namespace Game::Controller {

ProfileController::ProfileController(std::shared_ptr<const Data::ProfileInfo> info, CreateTrait createTrait)
    : info(std::move(info)), createTrait(std::move(createTrait)) {}

bool ProfileController::HasTrait(const Data::TraitId* trait) const {
    return std::ranges::any_of(traits,
                               [trait](const Trait& each) { return each->Info() && each->Info()->Id() == trait; });
}

void ProfileController::AddTraits(const std::vector<Data::TraitId*>& ids) {
    for (Data::TraitId* const id : ids)
        traits.push_back(createTrait(id, *this));
    OnTraitsChanged(traits);
}

void ProfileController::RemoveTraits(const std::function<bool(const ITraitController&)>& isToGo) {
    std::erase_if(traits, [&](const Trait& each) { return isToGo(*each); });
    OnTraitsChanged(traits);
}

} // namespace Game::Controller
