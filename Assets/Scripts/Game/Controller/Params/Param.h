// A parameter that holds what was last set.
#pragma once

#include "Game/Controller/Params/IParam.h"

namespace Game::Controller {

class Param final : public IParam {
public:
    explicit Param(const Data::ParamInfo* info = nullptr, double value = 0) : IParam(info, value) {}

    // Told the old and the new value before the new one is stored.
    Engine::Event<double, double> OnChange;

    // Setting the value that is held already does nothing.
    void Set(double next) override;
    void AddEffect(const std::string& source, const Data::ParamEffect& effect) override;
    void RemoveEffect(const std::string& source, const Data::ParamEffect& effect) override;
    double ValueWith(const std::string& source, const Data::ParamEffect& effect) const override;

    // "paramid_food=5"
    std::string ToString() const { return ToString(*this); }
    static std::string ToString(const IParam& param);
};

} // namespace Game::Controller
