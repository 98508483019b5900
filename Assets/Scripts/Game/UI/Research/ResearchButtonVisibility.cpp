#include "Game/UI/Research/ResearchButtonVisibility.h"

#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/UI/Controls/DropIn.h"

namespace Game::UI {

void ResearchButtonVisibility::OnStart() {
    if (auto* const module = location->TryGet({moduleId, 0}))
        DropIn::ShowWhile(module->IsOwned(), *this, *button);
}

void ResearchButtonVisibility::Describe(Engine::Description<ResearchButtonVisibility>& d) {
    d.Bases<Component>();
    d.Authored<&ResearchButtonVisibility::button, &ResearchButtonVisibility::moduleId>();
    d.Injected(&ResearchButtonVisibility::location);
}

} // namespace Game::UI
