#include "Game/UI/Profiles/AvailableProfileBadge.h"
#include "Game/UI/Profiles/LocationProfiles.h"
#include "Game/UI/Profiles/ProfileAvailabilityUI.h"
#include "Game/UI/Profiles/ProfileCardUI.h"
#include "Game/UI/Profiles/ProfileUI.h"
#include "Game/UI/Profiles/ProfilesAvailabilityUI.h"
#include "Game/UI/Profiles/ProfilesModal.h"
#include "Game/UI/Profiles/TraitActivityIndicator.h"
#include "Game/UI/Profiles/TraitOverlay.h"
#include "Game/UI/Profiles/TraitUI.h"
#include "Game/UI/Profiles/TraitsChangeBinary.h"
#include "Game/UI/Profiles/TraitsChangeSlotMachine.h"
#include "Game/UI/Profiles/UnitProfileUI.h"
#include "Game/UI/Profiles/UnitSpecialCard.h"
#include "Game/UI/Profiles/UnitsSpecial.h"
#include "engine/scene/Operations.h"

namespace Game::UI {

void RegisterProfiles() {
    Engine::Class::Register<ProfilesModal, ProfileUI, ProfileCardUI, ProfileAvailabilityUI, ProfilesAvailabilityUI,
                            AvailableProfileBadge, LocationProfiles, UnitProfileUI, UnitProfileUI::TraitsPlace, TraitUI,
                            TraitInfoUI>();
    Engine::Class::Register<TraitOverlay, TraitsChangeBinary, TraitsChangeSlotMachine, TraitActivityIndicator>();
    Engine::Class::Register<UnitsSpecial, UnitSpecialCard, Revealable>();
    Engine::Operations::Register("SwitchPresented", &ProfileCardUI::SwitchPresented);
}

} // namespace Game::UI
