#include "Game/Controller/Modules/RootModuleController.h"

#include "Game/Controller/Params/ParamAccumulator.h"
#include "Game/Data/Modules/ModulesInfo.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "engine/runtime/Log.h"

namespace Game::Controller {

RootModuleController::RootModuleController(const Data::ModulesInfo& modulesInfo, const Data::ParamsInfo& paramsInfo,
                                           Data::LocationId& locationId, Data::ModulesRecord& saved)
    : ModuleController(modulesInfo, paramsInfo, saved, modulesInfo.GetRoot(&locationId), {Data::ModuleIds::Root(), 0}) {
}

void RootModuleController::AddEffect(const std::string& source, const Data::ParamEffect& effect) {
    IParam* const param = TryGetParam(effect.param);
    if (!param)
        return Engine::Log::Warning("Param " + effect.ToString() + " from '" + source + "' is not applied");
    if (auto* const accumulator = dynamic_cast<ParamAccumulator*>(param))
        return accumulator->AddEffect(source, effect);
    const double value = *param;
    param->Set(param->Info()->range.Clamp(effect.isMultiplier ? value * effect.value : value + effect.value));
}

void RootModuleController::RemoveEffect(const std::string& source, const Data::ParamEffect& effect) {
    IParam* const param = TryGetParam(effect.param);
    if (!param)
        return;
    if (auto* const accumulator = dynamic_cast<ParamAccumulator*>(param))
        return accumulator->RemoveEffect(source, effect);
    if (!effect.isMultiplier)
        param->Set(*param - effect.value);
    else if (effect.value != 0) // what a factor of 0 wiped out doesn't come back
        param->Set(*param / effect.value);
}

} // namespace Game::Controller
