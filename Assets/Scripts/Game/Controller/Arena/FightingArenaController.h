// The arena of one location. The player chooses what is on; during the show the tickets bring money, also while he is
// elsewhere. Without a herald there is no show.
#pragma once

#include "Core/Controller.h"
#include "engine/runtime/DateTime.h"

namespace Core {
class TradeController;
}
namespace Game::Data {
class ArenaRecord;
class FightingArenaInfo;
class FightingArenaModeInfo;
class ScheduleInfo;
} // namespace Game::Data

namespace Game::Controller {

class JobController;
class LocationController;
class ModuleController;
class ScheduleController;
class UnitController;
class UnitsController;

class FightingArenaController final : public Core::Controller<Data::FightingArenaInfo, Data::ArenaRecord> {
public:
    FightingArenaController(Data::ArenaRecord& saved, Data::FightingArenaInfo& info, ScheduleController& schedule,
                            LocationController& location, const Data::ScheduleInfo& scheduleInfo,
                            Core::TradeController& trade, UnitsController& units);
    void Start();

    // None when the location doesn't know the saved mode.
    const Data::FightingArenaModeInfo* CurrentModeInfo() const { return arenaModeInfo; }
    const std::string& CurrentModeName() const;
    // A name that the location doesn't know is kept, but changes nothing.
    void SetMode(const std::string& modeName);

    // What the tickets of a whole show bring when the location earns as much as now; 0 in a mode that earns nothing.
    double DailyReward() const;

    // Whether the show goes on now.
    bool IsArenaWork() const;
    // Whether there is a herald.
    bool IsAnyStaff() const;

    void OnJobStartHandler(JobController* job);

private:
    bool TryCacheInfos();
    void OnActivated(bool isActive);
    void UpdateEffects();
    void CheckUnits(UnitController* unit);
    void OnJobEndHandler(JobController* job);
    void OnTimeChangedHandler(Engine::TimeSpan deltaTime);
    double Reward() const;
    void PayReward();

    ScheduleController& schedule;
    LocationController& location;
    const Data::ScheduleInfo& scheduleInfo;
    Core::TradeController& trade;
    UnitsController& units;

    Engine::TimeSpan totalTime, boundaryTime; // since the last reward, and from one to the next
    const Data::FightingArenaModeInfo* arenaModeInfo = nullptr;
    const Data::FightingArenaModeInfo* modeInForce = nullptr; // whose effects the module has
    ModuleController* module = nullptr;                       // known once the player was there
};

} // namespace Game::Controller
