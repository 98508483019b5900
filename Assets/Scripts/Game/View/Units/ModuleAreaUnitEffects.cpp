#include "Game/View/Units/ModuleAreaUnitEffects.h"

#include "Game/Controller/Modules/ModuleState.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Data/Params/ParamInfo.h"
#include "Game/View/Modules/ModuleView.h"
#include "Game/View/Units/UnitView.h"
#include "packages/helpers/Utils/Const.h"

namespace Game::View {

void ModuleAreaUnitEffects::Enter(const ModuleArea& area) {
    const ModuleView* const view = area.GetModuleView();
    if (!view)
        return;
    auto& unit = Object().Get<UnitView>()->Unit();
    for (const Controller::IParam* const param : unit.Params()) {
        const Data::ParamId* const id = param->Info()->id;
        const Controller::IParam* const given = view->State().TryGetParam(id);
        if (given && *given > double(Korvane::Helpers::Const::Tiny))
            unit.SetGenerator(id, view->State().Descriptor().ToString(), *given, true);
    }
}

void ModuleAreaUnitEffects::Exit(const ModuleArea& area) {
    if (const ModuleView* const view = area.GetModuleView())
        for (const auto& [id, param] : view->State().Params())
            Object().Get<UnitView>()->Unit().RemoveGenerator(id, view->State().Descriptor().ToString());
}

void ModuleAreaUnitEffects::Describe(Engine::Description<ModuleAreaUnitEffects>& d) {
    d.Bases<Component>();
}

} // namespace Game::View
