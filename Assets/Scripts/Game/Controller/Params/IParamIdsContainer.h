// A component of a module's object that needs parameters on the module.
#pragma once

#include "Game/Data/Ids/Ids.h"

namespace Game::Controller {

class IParamIdsContainer {
public:
    virtual ~IParamIdsContainer() = default;
    virtual std::vector<Data::ParamId*> ParamIds() const = 0;
};

} // namespace Game::Controller
