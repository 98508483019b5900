/*
 * Finds the module on its own object, looks up that kind's data for the injected location, and
 * lets OwnParams pick the parameters without the excluded ones.
 */
#include "Game/View/Modules/ModuleParamsContainer.h"

#include "Game/Data/Locations/LocationPlan.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/Data/Modules/ModulesInfo.h"
#include "Game/View/Modules/ModuleView.h"

namespace Game::View {

std::vector<Data::ParamId*> ModuleParamsContainer::ParamIds() const {
    const auto* const view = Object().Get<ModuleView>();
    // Without a module beside it, or data for its kind in this location, the list is empty.
    const auto info = view ? modulesInfo->TryGet(location, view->Id(), 0) : nullptr;
    return info ? Data::OwnParams(*info, *locationsInfo, excludeParams) : std::vector<Data::ParamId*>();
}

void ModuleParamsContainer::Describe(Engine::Description<ModuleParamsContainer>& d) {
    d.Bases<Component, IParamIdsContainer>();
    d.Authored<&ModuleParamsContainer::excludeParams>();
    d.Injected(&ModuleParamsContainer::locationsInfo, &ModuleParamsContainer::modulesInfo,
               &ModuleParamsContainer::location);
}

} // namespace Game::View
