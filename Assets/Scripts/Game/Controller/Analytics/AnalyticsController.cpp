/*
 * Turns what happens in the game into analytics events and named values. The constructor hooks up
 * the tutorial and the rewarded films, while Start fetches the locations from the scope and
 * listens to those already owned. Each owned location gets one LocationReport, which tells its
 * facts whenever the location finishes its registration. The reports in turn call back here when
 * buildings start or finish and when the staff changes.
 */
#include "Game/Controller/Analytics/AnalyticsController.h"

#include "Core/Ads/AdsController.h"
#include "Game/Controller/Analytics/LocationReport.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Locations/LocationsController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Params/IParamsContainer.h"
#include "Game/Controller/Tutorial/TutorialController.h"
#include "Game/Data/AnalyticsInfo.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/Data/Modules/ModuleInfo.h"
#include "engine/runtime/Scope.h"

namespace Game::Controller {

using Korvane::Helpers::ReactivePlayerPrefInt;

static const std::string& NameOf(const LocationController& location) {
    return location.Id().Name();
}

AnalyticsController::AnalyticsController(Data::AnalyticsInfo& info, Core::AnalyticsSlot& slot,
                                         Core::TimeController& time, Core::TradeController& trade,
                                         Core::AdsController& ads, TutorialController& tutorial, Engine::Scope& scope)
    : Core::AnalyticsController(info, slot, time, trade, ads), gameInfo(info), scope(scope) {
    tutorial.OnFinished.AddListener(this, &AnalyticsController::TutorialFinished);
    tutorial.OnStarted.AddListener(this, &AnalyticsController::TutorialStarted);
    WatchFilms(ads);
}

void AnalyticsController::Start() {
    locations = &scope.Get<LocationsController>();
    locations->OnLocationOwned.AddListener(this, &AnalyticsController::OnOwned);
    locations->OnLocationDisowned.AddListener(this, &AnalyticsController::OnDisowned);
    // These were owned before the listener above was added, so their reports have to be set up by
    // hand.
    for (LocationController* const location : locations->OwnedLocations())
        ListenLocation(location);
    UpdateLocationOwnedLast();
}

double AnalyticsController::GetParam(const Data::ParamId* id) const {
    // Before Start there are no locations, and later there may be no current one; both cases end
    // in 0, as does a missing parameter.
    LocationController* const location = locations ? locations->CurrentLocation().Value() : nullptr;
    const IParam* const param = location ? location->Params().TryGetParam(id) : nullptr;
    return param ? param->Value() : 0;
}

double AnalyticsController::GetMoneyGeneration() const {
    return GetParam(Data::ParamId::FindNamed("MoneyGeneration"));
}

void AnalyticsController::OnOwned(LocationController* location) {
    UpdateLocationOwnedLast();
    // A location that is not listed skips this event, but is still told by the next one and gets
    // its report.
    if (location->Info().isListed)
        LogEvent("location_owned", {{"name", NameOf(*location)}});
    LogEventFirebase("Location_Open", {{"ID", NameOf(*location)}});
    ListenLocation(location);
}

// An event's location counts its visits anew when it comes again.
void AnalyticsController::OnDisowned(LocationController* location) {
    // This is the key that OnEntered counts under, so the next visit will be number 1 again.
    // Listed locations keep their count.
    if (!location->Info().isListed)
        ReactivePlayerPrefInt(NameOf(*location), 0).Set(0);
}

void AnalyticsController::UpdateLocationOwnedLast() {
    const auto owned = locations->OwnedLocations();
    // When the newest location in the list is an unlisted one, the value stays as it was told
    // before.
    if (owned.empty() || owned.back()->Info().isListed)
        SetUntracked("m_location_owned_last", owned.empty() ? "" : NameOf(*owned.back()));
}

// One that comes back keeps its controller, and is listened to already.
void AnalyticsController::ListenLocation(LocationController* location) {
    if (reports.Contains(location))
        return;
    // The report keeps references to this controller, the location and the list of root
    // parameters, so all three have to outlive it. The map and the listener share its ownership.
    const auto report = Engine::Make<LocationReport>(*this, *location, locations->Info().rootParams);
    reports.Set(location, report);
    location->OnRegistrationFinished.AddListener(this, [this, location, report] { OnEntered(*location, *report); });
}

void AnalyticsController::OnEntered(LocationController& location, LocationReport& report) {
    // The count is kept in the player's preferences under the bare name of the location, and so
    // goes on over sessions.
    ReactivePlayerPrefInt visits(NameOf(location), 0);
    visits.Set(visits + 1);
    SetUntracked("m_location_times_entered", visits.Value());
    // Told before the report, whose value names do not say which location they belong to.
    SetUntracked("player_location", NameOf(location));
    report.Tell();
}

void AnalyticsController::TutorialStarted(const std::string& scenarioName) {
    LogEventFirebase("Tutorial", {{"ID", scenarioName}, {"State", "Start"}});
}

void AnalyticsController::TutorialFinished(const std::string& scenarioName, int skips) {
    LogEvent("tutorial_complete", {{"scenario", scenarioName}, {"skips=", skips}});
    LogEventFirebase("Tutorial", {{"ID", scenarioName}, {"State", "End"}});
}

void AnalyticsController::WatchFilms(Core::AdsController& ads) {
    ads.OnRewardedVideoWillShow.AddListener(this, [this](const std::string& place) { TellFilm(place, "Shown"); });
    ads.OnRewardedVideoShowed.AddListener(this, [this](const std::string& place, bool isWatched) {
        TellFilm(place, isWatched ? "Finished" : "Skipped");
    });
}

void AnalyticsController::TellFilm(const std::string& placement, const char* state) {
    // Films started from the bank are split by the income at that moment. An income of exactly 0
    // falls under "BankNegativeIncome"; other placements keep their own name.
    const std::string place = placement != "Bank"        ? placement
                              : GetMoneyGeneration() > 0 ? "BankIncome"
                                                         : "BankNegativeIncome";
    LogEventFirebase("Ads_Shown", {{"Type", "Rewarded"}, {"Placement", place}, {"State", state}});
}

void AnalyticsController::BuildingStarted(ModuleController& module) {
    // The grade under construction is still the next one at this point. Its price is an effect on
    // the soft money, told without its sign: -500 becomes 500, and a grade without such an effect
    // is told as 0.
    const Data::ParamEffect* const price = module.NextGrade().grading.TryGet(Data::ParamIds::MoneySoft());
    LogEventFirebase("Build_Start", {{"ID", module.Descriptor().index + 1},
                                     {"Type", module.Info().LocalizationNameId()},
                                     {"Price", price ? std::abs(price->value) : 0},
                                     {"Income", GetMoneyGeneration()}});
}

void AnalyticsController::BuildingFinished(ModuleController& module) {
    const Data::ModuleDescriptor& descriptor = module.Descriptor();
    // The mark set for gems serves once. With a mark of 4, module 4 is told as "Crystals" and the
    // mark goes back to -1, so the next building is "Free". It has to be set before the module
    // becomes owned.
    const bool isPaidWithGems = std::exchange(moduleIndex, -1) == descriptor.index;
    LogEvent("building_complete", {{"name", descriptor.id->ToString()}, {"id", descriptor.ToString()}});
    LogEventFirebase("Build_End", {{"ID", descriptor.index + 1},
                                   {"Type", module.Info().LocalizationNameId()},
                                   {"PriceType", isPaidWithGems ? "Crystals" : "Free"},
                                   {"Income", GetMoneyGeneration()}});
}

void AnalyticsController::CountStaff(double count) {
    const double before = std::exchange(oldStaffCount, count);
    // The first count only gives a number to compare with, and makes sure both counters exist.
    // Going from 5 to 6 later counts as a hire.
    if (before < 0) {
        SetDefault("m_staff_hire", 0);
        SetDefault("m_staff_fire", 0);
    } else
        Inc(count > before ? "m_staff_hire" : "m_staff_fire");
}

} // namespace Game::Controller
