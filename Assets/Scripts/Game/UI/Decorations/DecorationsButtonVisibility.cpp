#include "Game/UI/Decorations/DecorationsButtonVisibility.h"

#include "Game/Controller/Decorations/DecorationsController.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Data/Decorations/DecorationsInfo.h"
#include "Game/UI/Controls/DropIn.h"

namespace Game::UI {

void DecorationsButtonVisibility::OnStart() {
    const auto& location = decorations->Location();
    auto* const module = location.TryGet({moduleId, 0});
    if (module && !decorations->Info().TryGet(&location.Id()).empty())
        DropIn::ShowWhile(module->IsOwned(), *this, *button);
}

void DecorationsButtonVisibility::Describe(Engine::Description<DecorationsButtonVisibility>& d) {
    d.Bases<Component>();
    d.Authored<&DecorationsButtonVisibility::button, &DecorationsButtonVisibility::moduleId>();
    d.Injected(&DecorationsButtonVisibility::decorations);
}

} // namespace Game::UI
