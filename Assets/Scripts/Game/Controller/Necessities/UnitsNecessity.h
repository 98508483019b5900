// How a whole group of units is off: the mean of everything that its units need.
#pragma once

#include "engine/runtime/OrderedMap.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

#include <vector>

namespace Game::Data {
class NecessitiesInfo;
class ParamId;
} // namespace Game::Data

namespace Game::Controller {

class IParam;
class UnitController;

class UnitsNecessity final {
public:
    using Level = Korvane::Helpers::IReadOnlyReactive<double>;

    explicit UnitsNecessity(const Data::NecessitiesInfo& info);

    // As it was at the last tick of the location's clock. A group that nobody belongs to keeps its last one.
    Level& Value() { return value; }
    // From 0 to 1.
    float ValueNormalized() const;
    // The same for one need; none when no unit of the group ever had it.
    Level* TryGet(const Data::ParamId* id);
    std::vector<const Data::ParamId*> NecessityParamIds() const;
    int UnitsCount() const;

    // Adding a unit twice counts once.
    void AddUnit(const UnitController& unit);
    void RemoveUnit(const UnitController& unit);
    void Update();

private:
    struct Accumulator {
        std::vector<const IParam*> params; // the need of each unit
        Korvane::Helpers::ReactiveValue<double> value;
    };

    const Data::NecessitiesInfo& info;
    Korvane::Helpers::ReactiveValue<double> value;
    Engine::OrderedMap<const Data::ParamId*, Accumulator> necessities;
};

} // namespace Game::Controller
