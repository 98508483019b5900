// The needs of a location's units. They run low as long as the player looks at the location, whatever modules and staff
// do against it. Who is in need complains; who has hardly anything left collapses and waits for the doctor.
#pragma once

#include "Core/Controller.h"
#include "Game/Controller/Necessities/UnitNecessity.h"
#include "Game/Controller/Necessities/UnitsNecessity.h"
#include "Game/Controller/Params/ParamAccumulator.h"

namespace Game::Data {
class UnitsGroup;
struct ParamEffect;
} // namespace Game::Data

namespace Game::Controller {

class IntentsController;
class LocationController;
class ScheduleController;
class UnitsController;

class NecessitiesController final : public Core::Controller<Data::NecessitiesInfo> {
public:
    NecessitiesController(Data::NecessitiesInfo& info, LocationController& location, ScheduleController& schedule,
                          UnitsController& units, IntentsController& intents);

    // What units need here.
    std::vector<Data::ParamId*> NecessityParamIds() const;
    std::shared_ptr<const Data::NecessityInfo> TryGet(const Data::ParamId* necessityId) const;

    // One for each unit that needs anything.
    const Engine::OrderedMap<const UnitController*, std::shared_ptr<UnitNecessity>>& UnitNecessities() const {
        return unitNecessities;
    }
    Engine::Event<UnitNecessity*> OnUnitNecessityAdded;
    // One for each group whose units have needs. Only persisted units count there.
    const Engine::OrderedMap<const Data::UnitsGroup*, std::shared_ptr<UnitsNecessity>>& GroupNecessities() const {
        return groupNecessities;
    }
    Engine::Event<UnitController*, bool> OnTrackedUnitInGroup;

    // Need after need: whoever is in several is there several times.
    std::vector<UnitController*> CriticalUnits() const;
    // Empty for what isn't a necessity.
    const std::vector<UnitController*>& GetCriticalUnits(const Data::ParamId* necessityId) const;
    bool IsCriticalUnit(const UnitController& unit) const;
    Engine::Event<Data::ParamId*, UnitController*, bool> OnCriticalUnit;

    // Who collapsed and wasn't taken away yet, even if he has recovered meanwhile.
    std::vector<UnitController*> FatalUnits() const;
    bool IsFatalUnit(const UnitController& unit) const;
    // The doctor has come, or the unit has gone by itself.
    void RemoveFatalUnit(const UnitController& unit);
    Engine::Event<Data::ParamId*, UnitController*, bool> OnFatalUnit;

    // Changes how fast a need runs low. On anything else they do nothing.
    void AddEffect(const std::string& sourceName, const Data::ParamEffect& effect);
    void RemoveEffect(const std::string& sourceName, const Data::ParamEffect& effect);

private:
    struct Necessity {
        std::shared_ptr<const Data::NecessityInfo> info;
        ParamAccumulator generator; // what it gains in a generation period
        std::vector<UnitController*> criticalUnits;
    };

    void AddUnit(UnitController* unit);
    void RemoveUnit(UnitController* unit);
    void TrackUnitInGroup(UnitController* unit, bool track);
    void SetCritical(Data::ParamId* id, UnitController& unit, bool isCritical);
    void SetFatal(Data::ParamId* id, UnitController& unit);
    void UpdateNecessities(Engine::TimeSpan delta);
    void UpdateUnit(UnitNecessity& record);
    // For who comes, goes away or returns. What he needed until now still counts.
    void BeginAnew(UnitNecessity& record);
    // Before somebody reads the needs, or sets one.
    void Refresh(UnitNecessity& record);
    // Before they begin to run low at another pace.
    void UpdateAll();
    void PlanAnew(UnitNecessity& record, bool isLower);
    void LookSoon() { nextLook = {}; }

    const LocationController& location;
    UnitsController& units;
    Engine::OrderedMap<const Data::ParamId*, Necessity> necessities;
    Engine::OrderedMap<const UnitController*, std::shared_ptr<UnitNecessity>> unitNecessities;
    Engine::OrderedMap<const Data::UnitsGroup*, std::shared_ptr<UnitsNecessity>> groupNecessities;
    std::vector<Engine::Ref<UnitController>> fatalUnits;
    Engine::TimeSpan clock;    // the time in which needs run low
    Engine::TimeSpan nextLook; // when somebody's needs are to be worked out
};

} // namespace Game::Controller
