// A number of the simulation: money, a capacity, an income, a level, a need. Everybody can watch it, and it knows its
// description.
#pragma once

#include "packages/helpers/Reactive/ReactiveValue.h"

namespace Game::Data {
struct ParamEffect;
class ParamInfo;
} // namespace Game::Data

namespace Game::Controller {

class IParam : public Korvane::Helpers::IReadOnlyReactive<double> {
public:
    virtual ~IParam() = default;

    // None for a number that has no description.
    const Data::ParamInfo* Info() const { return info; }
    virtual void Set(double next) = 0;
    // The part that belongs to the parameter itself: this is what gets saved.
    virtual double Base() const { return value; }
    virtual void SetBase(double base) { Set(base); }

    // An accumulator keeps the effect as that source's contribution: the next one replaces it, and it can be taken
    // back. A plain parameter is changed once; taking the effect back undoes the change arithmetically.
    virtual void AddEffect(const std::string& source, const Data::ParamEffect& effect) = 0;
    virtual void RemoveEffect(const std::string& source, const Data::ParamEffect& effect) = 0;
    // The value as it would be after that.
    virtual double ValueWith(const std::string& source, const Data::ParamEffect& effect) const = 0;

    // As players read it.
    std::string FormattedValue() const;

protected:
    explicit IParam(const Data::ParamInfo* info, double value = 0) : IReadOnlyReactive(value), info(info) {}

private:
    const Data::ParamInfo* info;
};

} // namespace Game::Controller
