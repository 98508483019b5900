#include "Game/UI/Research/ResearchButtonVisibility.h"

#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/ModuleController.h"

namespace Game::UI {

void ResearchButtonVisibility::OnStart() {
    if (auto* const module = location->TryGet({moduleId, 0}))
        module->IsOwned().Watch(this, [this](bool isOwned) { button->SetActive(isOwned); });
}

void ResearchButtonVisibility::Describe(Engine::Description<ResearchButtonVisibility>& d) {
    d.Bases<Component>();
    d.Authored<&ResearchButtonVisibility::button, &ResearchButtonVisibility::moduleId>();
    d.Injected(&ResearchButtonVisibility::location);
}

} // namespace Game::UI
