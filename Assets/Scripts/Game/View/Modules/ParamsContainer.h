// Gives a module parameters by name.
#pragma once

#include "Game/Controller/Params/IParamIdsContainer.h"
#include "engine/scene/Component.h"

namespace Game::View {

class ParamsContainer final : public Engine::Component, public Controller::IParamIdsContainer {
public:
    std::vector<Data::ParamId*> ParamIds() const override { return params; }

    // "params": a list of parameters.
    static void Describe(Engine::Description<ParamsContainer>& d);

private:
    std::vector<Data::ParamId*> params;
};

} // namespace Game::View
