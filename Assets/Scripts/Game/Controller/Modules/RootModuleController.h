// The root of a location's modules, which has the parameters of the location as a whole: its money, incomes and
// capacities.
#pragma once

#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Params/IParamsContainer.h"

namespace Game::Controller {

class RootModuleController final : public ModuleController, public IParamsContainer {
public:
    RootModuleController(const Data::ModulesInfo& modulesInfo, const Data::ParamsInfo& paramsInfo,
                         Data::LocationId& locationId, Data::ModulesRecord& saved);

    const Data::ParamsInfo& ParamsInfo() const override { return ModuleController::ParamsInfo(); }

    using IParamsContainer::TryGetParam;
    void AddParam(std::shared_ptr<IParam> param) override { ModuleController::AddParam(std::move(param)); }
    bool TryAddParam(Data::ParamId* id, double initialValue) override {
        return ModuleController::TryAddParam(id, initialValue);
    }
    IParam* TryGetParam(const Data::ParamId* id) const override { return ModuleController::TryGetParam(id); }

    // A plain parameter stays within its range. A parameter that isn't there is worth a warning.
    void AddEffect(const std::string& source, const Data::ParamEffect& effect) override;
    void RemoveEffect(const std::string& source, const Data::ParamEffect& effect) override;
};

} // namespace Game::Controller
