#include "Game/UI/Events/RealEventEndedModal.h"

#include "Core/Modals/CanvasModal.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Locations/LocationsController.h"
#include "Game/Data/Locations/LocationsInfo.h"

namespace Game::UI {

void RealEventEndedModal::OnStart() {
    modal->OnHidden.AddListener(this, &RealEventEndedModal::Return);
}

void RealEventEndedModal::Return() {
    for (const Controller::LocationController* const home : locations->OwnedLocations())
        if (home->Info().isListed) {
            locations->TrySetLocation(home->Id());
            break;
        }
}

void RealEventEndedModal::Describe(Engine::Description<RealEventEndedModal>& d) {
    d.Bases<Component>();
    d.Injected(&RealEventEndedModal::locations, &RealEventEndedModal::modal);
}

} // namespace Game::UI
