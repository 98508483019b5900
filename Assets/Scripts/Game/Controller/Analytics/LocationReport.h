// What the analytics know of one location: its numbers, its buildings, its staff. Everything is told whenever the
// player comes, and from the first time on also when it changes.
#pragma once

#include "engine/runtime/Lifetime.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

#include <functional>
#include <string>
#include <vector>

namespace Game::Data {
class ModuleId;
class ParamId;
class SpecializationId;
} // namespace Game::Data

namespace Game::Controller {

class AnalyticsController;
class LocationController;
class ModuleController;

class LocationReport final : public Engine::Trackable {
public:
    LocationReport(AnalyticsController& analytics, LocationController& location,
                   const std::vector<Data::ParamId*>& rootParams)
        : analytics(analytics), location(location), rootParams(rootParams) {}

    // The location's modules are there.
    void Tell();

private:
    using Modules = std::vector<ModuleController*>;

    void Watch();
    // Tells the value under that name, as a whole number or as it is.
    template <class T, class U>
    void WatchAs(Korvane::Helpers::IReadOnlyReactive<U>& value, const std::string& name);
    void WatchParams();
    void WatchUnits();
    void WatchConstructions();
    void WatchBuildings();
    void WatchSpecializations();
    void TellOwned(const Data::ModuleId& kind) const;
    void TellUpgrades(const Data::ModuleId& kind) const;
    void OnEquipment(ModuleController& part, const Data::ModuleId& kind) const;

    AnalyticsController& analytics;
    LocationController& location;
    const std::vector<Data::ParamId*>& rootParams; // that are told
    std::vector<std::function<void()>> facts;      // each tells one of them
};

} // namespace Game::Controller
