// A number of the simulation: money, a capacity, an income, a level, a need. Everybody can watch it, and it knows its
// description.
#pragma once

#include "packages/helpers/Reactive/ReactiveValue.h"

namespace Game::Data {
class ParamInfo;
}

namespace Game::Controller {

class IParam : public Korvane::Helpers::IReadOnlyReactive<double> {
public:
    virtual ~IParam() = default;

    // None for a number that has no description.
    const Data::ParamInfo* Info() const { return info; }
    virtual void Set(double next) = 0;
    // As players read it.
    std::string FormattedValue() const;

protected:
    explicit IParam(const Data::ParamInfo* info, double value = 0) : IReadOnlyReactive(value), info(info) {}

private:
    const Data::ParamInfo* info;
};

} // namespace Game::Controller
