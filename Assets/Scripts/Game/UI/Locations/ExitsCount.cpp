#include "Game/UI/Locations/ExitsCount.h"

#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Params/IParamsContainer.h"
#include "Game/Data/Params/ParamInfo.h"

namespace Game::UI {

void ExitsCount::Collect(const Data::ParamId* exitsCountParam,
                         const std::vector<Controller::LocationController*>& locations) {
    for (const Controller::LocationController* const location : locations)
        if (Controller::IParam* const param = location->Params().TryGetParam(exitsCountParam))
            params.push_back(param);
}

std::string ExitsCount::Text() const {
    double sum = 0;
    for (const Controller::IParam* const param : params)
        sum += *param;
    return params.empty() ? "0" : params[0]->Info()->FormatValue(sum);
}

} // namespace Game::UI
