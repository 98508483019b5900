// Gives a module the parameters that its own kind adds to when it is built, except for those of the location as a
// whole.
#pragma once

#include "Game/Controller/Params/IParamIdsContainer.h"
#include "engine/scene/Component.h"

namespace Game::Data {
class LocationsInfo;
class ModulesInfo;
} // namespace Game::Data

namespace Game::View {

class ModuleParamsContainer final : public Engine::Component, public Controller::IParamIdsContainer {
public:
    std::vector<Data::ParamId*> ParamIds() const override;

    // "excludeParams": what the module doesn't keep itself; may be left out.
    static void Describe(Engine::Description<ModuleParamsContainer>& d);

private:
    std::vector<Data::ParamId*> excludeParams;
    // Injected.
    Data::LocationsInfo* locationsInfo = nullptr;
    Data::ModulesInfo* modulesInfo = nullptr;
    Data::LocationId* location = nullptr;
};

} // namespace Game::View
