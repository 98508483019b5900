// What one unit needs: its food, its rest. Knows which needs are pressing, and on which the unit breaks down.
#pragma once

#include "engine/runtime/DateTime.h"
#include "engine/runtime/OrderedMap.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

#include <memory>
#include <vector>

namespace Game::Data {
class NecessitiesInfo;
class ParamId;
struct NecessityInfo;
} // namespace Game::Data

namespace Game::Controller {

class IParam;
class UnitController;

class UnitNecessity final : public Engine::Trackable {
public:
    using Necessity = std::shared_ptr<const Data::NecessityInfo>;

    UnitNecessity(const Data::NecessitiesInfo& info, UnitController& unit);

    UnitController& Unit() const { return unit; }
    // The mean of all its needs, as it was when they were last worked out.
    Korvane::Helpers::IReadOnlyReactive<float>& Value() { return value; }
    const Engine::OrderedMap<Necessity, IParam*>& Necessities() const { return necessities; }

    // Those at or below their thresholds.
    const std::vector<Data::ParamId*>& CriticalIds() const { return criticalIds; }
    const std::vector<Data::ParamId*>& FatalIds() const { return fatalIds; }
    std::vector<IParam*> Criticals() const;
    bool IsCritical(const Data::ParamId* id) const;
    bool IsFatal(const Data::ParamId* id) const;
    Engine::Event<Data::ParamId*, bool> OnCritical, OnFatal;
    Engine::Event<bool> OnNeedChanged; // whether it is lower now

    void Update();

    // When its needs were last worked out and when they are to be again, on the clock of the location's needs.
    Engine::TimeSpan updateTime, nextUpdateTime;
    // Not for who is only about to register, and not for who is looked after: at tea, or while he cools off.
    bool isRunningLow = false;

private:
    void Classify(const Data::NecessityInfo& necessity, double level);

    UnitController& unit;
    Korvane::Helpers::ReactiveValue<float> value;
    Engine::OrderedMap<Necessity, IParam*> necessities;
    Engine::OrderedMap<const Data::ParamId*, double> levels;
    std::vector<Data::ParamId*> criticalIds, fatalIds;
};

} // namespace Game::Controller
