#include "Game/UI/Locations/VacantLocationBadge.h"

#include "Game/Controller/Locations/LocationsController.h"

namespace Game::UI {

void VacantLocationBadge::OnStart() {
    Badge::OnStart();
    locations->OnLocationOwned.AddListener(this, &VacantLocationBadge::UpdateCount);
    locations->OnLocationVacanted.AddListener(this, &VacantLocationBadge::UpdateCount);
    UpdateCount();
}

void VacantLocationBadge::UpdateCount() {
    SetMissed(int(locations->VacantLocationIds().size()));
}

void VacantLocationBadge::Describe(Engine::Description<VacantLocationBadge>& d) {
    d.Bases<Badge>();
    d.Injected(&VacantLocationBadge::locations);
}

} // namespace Game::UI
