#include "Game/Controller/Params/IParamsContainer.h"

#include "Game/Data/Params/ParamsInfo.h"

namespace Game::Controller {

IParam* IParamsContainer::TryGetLinkedParam(const Data::ParamId* id, Data::LinkedParamPurpose purpose) const {
    const Data::ParamInfo* const info = ParamsInfo().TryGet(id);
    return info ? TryGetParam(info->TryGet(purpose)) : nullptr;
}

} // namespace Game::Controller
