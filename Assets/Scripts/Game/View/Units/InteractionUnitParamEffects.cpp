#include "Game/View/Units/InteractionUnitParamEffects.h"

#include "Game/Controller/Modules/ModuleState.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Data/Params/ParamInfo.h"
#include "Game/View/Modules/UsableModule.h"
#include "Game/View/Units/UnitView.h"

namespace Game::View {

void InteractionUnitParamEffects::OnStart() {
    Object().Get<UnitView>()->Action().Watch(this, &InteractionUnitParamEffects::ListenAction);
}

void InteractionUnitParamEffects::ListenAction(const std::shared_ptr<IAction>& action) {
    const auto next = std::dynamic_pointer_cast<Usage>(action);
    if (!next || next == usage)
        return;
    const Controller::ModuleState& module = next->Interactable()->Entity().State();
    std::vector<const Data::ParamId*> driven;
    for (const Controller::IParam* const param : Object().Get<UnitView>()->Unit().Params())
        if (module.TryGetParam(param->Info()->id) && !std::ranges::count(excludeParams, param->Info()->id))
            driven.push_back(param->Info()->id);
    if (driven.empty())
        return;

    if (usage)
        usage->InProgress().OnChanged.RemoveListener(this, &InteractionUnitParamEffects::ApplyProgress);
    Remove();
    usage = next;
    source = module.Descriptor().ToString();
    drivenParams = std::move(driven);
    usage->InProgress().Watch(this, &InteractionUnitParamEffects::ApplyProgress);
}

void InteractionUnitParamEffects::ApplyProgress(bool isInProgress) {
    UsableModule* const usable = usage->Interactable();
    const double hours = usable ? usable->UsageDuration().TotalHours() : 0;
    if (!isInProgress || hours <= 0)
        return Remove();
    Remove();
    for (const Data::ParamId* const id : drivenParams)
        if (const double given = *usable->Entity().State().TryGetParam(id); given != 0)
            Object().Get<UnitView>()->Unit().SetGenerator(id, source, given / hours, false);
}

void InteractionUnitParamEffects::Remove() {
    for (const Data::ParamId* const id : drivenParams)
        Object().Get<UnitView>()->Unit().RemoveGenerator(id, source);
}

void InteractionUnitParamEffects::Describe(Engine::Description<InteractionUnitParamEffects>& d) {
    d.Bases<Component>();
    d.Authored<&InteractionUnitParamEffects::excludeParams>();
}

} // namespace Game::View
