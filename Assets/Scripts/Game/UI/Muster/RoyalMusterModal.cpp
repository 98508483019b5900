#include "Game/UI/Muster/RoyalMusterModal.h"

#include "Core/Modals/ModalsController.h"
#include "Game/UI/Muster/MusterModal.h"
#include "engine/canvas/Selectable.h"

namespace Game::UI {

void RoyalMusterModal::OnStart() {
    musterButton->OnClick.AddListener(this, &RoyalMusterModal::OpenModal);
}

void RoyalMusterModal::OpenModal() {
    const MusterModal* const window = modalController->Show<MusterModal>();
    if (!window)
        return;
    window->Object().Get<Core::CanvasModal>()->OnHidden.AddListener(this, &RoyalMusterModal::HideModal);
    panel->SetActive(false);
}

void RoyalMusterModal::HideModal() {
    panel->SetActive(true);
}

void RoyalMusterModal::Describe(Engine::Description<RoyalMusterModal>& d) {
    d.Bases<Component>();
    d.Authored<&RoyalMusterModal::musterButton, &RoyalMusterModal::panel>();
    d.Injected(&RoyalMusterModal::modalController);
}

} // namespace Game::UI
