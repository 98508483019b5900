#include "Game/UI/Modules/UpgradeModuleButton.h"

#include "Core/Modals/ModalsController.h"
#include "Game/UI/Modules/ModuleUpgradeModal.h"
#include "Game/View/Camera/CameraController.h"
#include "Game/View/Locations/LocationView.h"
#include "engine/canvas/Selectable.h"

namespace Game::UI {

void UpgradeModuleButton::OnStart() {
    if (auto* const button = Object().Get<Engine::Button>())
        button->OnClick.AddListener(this, &UpgradeModuleButton::ShowUpgrade);
}

void UpgradeModuleButton::ShowUpgrade() {
    const auto& views = locationView->Get(module);
    const auto owned = std::ranges::find_if(views, &View::ModuleView::IsOwned);
    if (owned == views.end())
        return;
    camera->AddState(camera->Position());
    modals->Show<ModuleUpgradeModal>(*owned);
}

void UpgradeModuleButton::Describe(Engine::Description<UpgradeModuleButton>& d) {
    d.Bases<Component>();
    d.Authored<&UpgradeModuleButton::module>();
    d.Injected(&UpgradeModuleButton::modals, &UpgradeModuleButton::locationView, &UpgradeModuleButton::camera);
}

} // namespace Game::UI
