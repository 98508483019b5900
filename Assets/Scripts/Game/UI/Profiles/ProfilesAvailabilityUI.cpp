#include "Game/UI/Profiles/ProfilesAvailabilityUI.h"

#include "Game/Controller/Profiles/ProfilesAvailabilityController.h"
#include "engine/canvas/Text.h"
#include "engine/runtime/Format.h"

namespace Game::UI {

void ProfilesAvailabilityUI::OnStart() {
    if (!ownedCount)
        return;
    availability->OnAvailabilityChanged.AddListener(this, &ProfilesAvailabilityUI::UpdateOwnedCount);
    UpdateOwnedCount();
}

void ProfilesAvailabilityUI::UpdateOwnedCount() {
    ownedCount->SetText(Engine::Format("{0}/{1}", availability->OwnedProfilesCount(), availability->ProfilesCount()));
}

void ProfilesAvailabilityUI::Describe(Engine::Description<ProfilesAvailabilityUI>& d) {
    d.Bases<Component>();
    d.Authored<&ProfilesAvailabilityUI::ownedCount>();
    d.Injected(&ProfilesAvailabilityUI::availability);
}

} // namespace Game::UI
