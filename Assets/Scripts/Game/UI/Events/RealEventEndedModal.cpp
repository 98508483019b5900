#include "Game/UI/Events/RealEventEndedModal.h"

#include "Core/Modals/CanvasModal.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Locations/LocationsController.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/UI/Quests/QuestTexts.h"
#include "engine/canvas/Text.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

void RealEventEndedModal::OnStart() {
    prizes->SetActive(!rewards.empty());
    rewardsLabel->SetText(OnOneLine(rewards));
    if (IsAtHome())
        homeLabel->SetID(collectKey);
    modal->OnHidden.AddListener(this, &RealEventEndedModal::Return);
}

bool RealEventEndedModal::IsAtHome() const {
    return locations->CurrentLocation().Value()->Info().isListed;
}

void RealEventEndedModal::Return() {
    if (IsAtHome())
        return;
    for (const Controller::LocationController* const home : locations->OwnedLocations())
        if (home->Info().isListed) {
            locations->TrySetLocation(home->Id());
            break;
        }
}

void RealEventEndedModal::Describe(Engine::Description<RealEventEndedModal>& d) {
    d.Bases<Component>();
    d.Authored<&RealEventEndedModal::prizes, &RealEventEndedModal::rewardsLabel, &RealEventEndedModal::homeLabel,
               &RealEventEndedModal::collectKey>();
    d.Injected(&RealEventEndedModal::locations, &RealEventEndedModal::modal);
}

} // namespace Game::UI
