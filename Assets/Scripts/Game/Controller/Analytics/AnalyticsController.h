// Tells the analytics what happens in the game: places that are owned and entered, lessons, buildings, staff, films.
#pragma once

#include "Core/Analytics/AnalyticsController.h"
#include "packages/helpers/Reactive/ReactivePlayerPref.h"

namespace Engine {
class Scope;
}
namespace Game::Data {
class AnalyticsInfo;
class ParamId;
} // namespace Game::Data

namespace Game::Controller {

class LocationController;
class LocationReport;
class LocationsController;
class ModuleController;
class TutorialController;

class AnalyticsController final : public Core::AnalyticsController {
public:
    AnalyticsController(Data::AnalyticsInfo& info, Core::AnalyticsSlot& slot, Core::TimeController& time,
                        Core::TradeController& trade, Core::AdsController& ads, TutorialController& tutorial,
                        Engine::Scope& scope);
    // The locations need the analytics themselves, so they are listened to only now.
    void Start();

    const Data::AnalyticsInfo& GameInfo() const { return gameInfo; }
    // What the shown location earns in an hour.
    double GetMoneyGeneration() const;
    // Crowns, say, in the shown location; 0 when it has no such parameter.
    double GetParam(const Data::ParamId* id) const;

    // The construction of that module was finished for gems.
    void SetIndexModulePurchseForHardCurrency(int index) { moduleIndex = index; }
    void BuildingStarted(ModuleController& module);
    void BuildingFinished(ModuleController& module);
    // Whoever comes or goes is counted. Whether somebody did is told from the number before, in any location.
    void CountStaff(double count);

private:
    void ListenLocation(LocationController* location);
    void OnOwned(LocationController* location);
    void OnDisowned(LocationController* location);
    void OnEntered(LocationController& location, LocationReport& report);
    void UpdateLocationOwnedLast();
    void TutorialStarted(const std::string& scenarioName);
    void TutorialFinished(const std::string& scenarioName, int skips);
    void WatchFilms(Core::AdsController& ads);
    void TellFilm(const std::string& placement, const char* state);

    const Data::AnalyticsInfo& gameInfo;
    Engine::Scope& scope;
    LocationsController* locations = nullptr;
    Engine::OrderedMap<const LocationController*, std::shared_ptr<LocationReport>> reports;
    double oldStaffCount = -1; // nobody was counted yet
    int moduleIndex = -1;      // of the module that was finished for gems
};

} // namespace Game::Controller
