#include "Game/UI/Modules/ModuleOverlays.h"

#include "Game/UI/Modules/ConstructionOverlay.h"
#include "Game/View/Locations/LocationView.h"
#include "Game/View/Modules/ConstructableModule.h"

namespace Game::UI {

void ModuleOverlays::OnStart() {
    for (View::ConstructableModule* const site : locationView->GetInteractableModules<View::ConstructableModule>()) {
        const auto show = [this, site](bool isUnderConstruction) {
            if (isUnderConstruction)
                constructionOverlayPrefab.Make(Object()).Get<ConstructionOverlay>()->Follow(*site);
        };
        site->OnAllowStartActionChanged.AddListener(this, show, site->AllowStartAction());
    }
}

void ModuleOverlays::Describe(Engine::Description<ModuleOverlays>& d) {
    d.Bases<Component>();
    d.Authored<&ModuleOverlays::constructionOverlayPrefab>();
    d.Injected(&ModuleOverlays::locationView);
}

} // namespace Game::UI
