// The descriptions of all parameters.
#pragma once

#include "Game/Data/Params/ParamInfo.h"

#include <unordered_map>

namespace Game::Data {

class ParamsInfo final : public Engine::Asset {
public:
    const std::vector<ParamInfo>& Params() const { return params; }
    // None for a parameter without a description and for none.
    const ParamInfo* TryGet(const ParamId* id) const;

    void Check(Engine::Complaints& complaints) const override;
    static void Describe(Engine::Description<ParamsInfo>& d);

protected:
    void OnEnable() override;

private:
    std::vector<ParamInfo> params;
    std::unordered_map<const ParamId*, ParamInfo*> namedParams;
};

} // namespace Game::Data
