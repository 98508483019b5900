#include "Game/UI/Profiles/AvailableProfileBadge.h"

#include "Game/Controller/Profiles/ProfilesAvailabilityController.h"

namespace Game::UI {

void AvailableProfileBadge::OnStart() {
    Badge::OnStart();
    availabilities->OnAvailabilityChanged.AddListener(this, &AvailableProfileBadge::CheckUnowned);
    CheckUnowned();
}

void AvailableProfileBadge::CheckUnowned() {
    SetMissed(availabilities->AvailableProfilesCount());
}

void AvailableProfileBadge::Describe(Engine::Description<AvailableProfileBadge>& d) {
    d.Bases<Badge>();
    d.Injected(&AvailableProfileBadge::availabilities);
}

} // namespace Game::UI
