#include "Game/View/Units/HomeModuleParamsEffector.h"

#include "Game/Controller/Modules/ModuleState.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Params/IParamIdsContainer.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/View/Modules/ModuleView.h"
#include "Game/View/Units/UnitView.h"

namespace Game::View {

void HomeModuleParamsEffector::OnStart() {
    const ModuleView* const view = Object().Get<UnitView>()->HomeModule();
    const auto* const container = view ? view->Object().Get<Controller::IParamIdsContainer>() : nullptr;
    if (!container)
        return;
    home = &view->State();
    effectedParamIds = container->ParamIds();
    std::erase_if(effectedParamIds, [&](const Data::ParamId* id) { return !home->TryGetParam(id); });
    for (const Data::ParamId* const id : effectedParamIds)
        home->TryGetParam(id)->OnChanged.AddListener(this, &HomeModuleParamsEffector::UpdateEffects);
    UpdateEffects();
}

void HomeModuleParamsEffector::UpdateEffects() {
    auto& unit = Object().Get<UnitView>()->Unit();
    for (Data::ParamId* const id : effectedParamIds)
        unit.AddEffect(home->Descriptor().ToString(), {id, false, *home->TryGetParam(id)});
}

void HomeModuleParamsEffector::OnDestroy() {
    if (!home)
        return;
    auto& unit = Object().Get<UnitView>()->Unit();
    for (Data::ParamId* const id : effectedParamIds)
        unit.RemoveEffect(home->Descriptor().ToString(), {id, false, 0});
}

void HomeModuleParamsEffector::Describe(Engine::Description<HomeModuleParamsEffector>& d) {
    d.Bases<Component>();
}

} // namespace Game::View
