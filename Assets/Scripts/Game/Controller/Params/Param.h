// A parameter that holds what was last set.
#pragma once

#include "Game/Controller/Params/IParam.h"

namespace Game::Controller {

class Param final : public IParam {
public:
    explicit Param(const Data::ParamInfo* info = nullptr, double value = 0) : IParam(info, value) {}

    // Setting the value that is held already does nothing.
    void Set(double next) override {
        if (next == value || (next != next && value != value))
            return;
        value = next;
        OnChanged(value);
    }
};

} // namespace Game::Controller
