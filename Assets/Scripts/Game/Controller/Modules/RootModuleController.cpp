#include "Game/Controller/Modules/RootModuleController.h"

#include "Game/Controller/Params/IParam.h"
#include "Game/Data/Modules/ModulesInfo.h"
#include "engine/runtime/Log.h"

namespace Game::Controller {

RootModuleController::RootModuleController(const Data::ModulesInfo& modulesInfo, const Data::ParamsInfo& paramsInfo,
                                           Data::LocationId& locationId, Data::ModulesRecord& saved)
    : ModuleController(modulesInfo, paramsInfo, saved, modulesInfo.GetRoot(&locationId), {Data::ModuleIds::Root(), 0}) {
}

void RootModuleController::AddEffect(const std::string& source, const Data::ParamEffect& effect) {
    if (IParam* const param = TryGetParam(effect.param))
        param->AddEffect(source, effect);
    else
        Engine::Log::Warning("Param " + effect.ToString() + " from '" + source + "' is not applied");
}

void RootModuleController::RemoveEffect(const std::string& source, const Data::ParamEffect& effect) {
    if (IParam* const param = TryGetParam(effect.param))
        param->RemoveEffect(source, effect);
}

} // namespace Game::Controller
