/*
 * Puts the configuration assets and the distributor of saves into the scope, and starts the
 * storage. Configure only registers; StartStorage waits for the callback of the build, because it
 * takes the Storage from the finished scope. There it sets the security, adds slots, distributor
 * and migrator, and then migrates the state.
 */
#include "Game/Data/DataScope.h"

#include "Core/Ads/AdsSlot.h"
#include "Core/Analytics/AnalyticsSlot.h"
#include "Core/Time/TimeSlot.h"
#include "Core/Trade/TradeSlot.h"
#include "Game/Data/Bonuses/BonusesSlot.h"
#include "Game/Data/Locations/LocationSlot.h"
#include "Game/Data/Locations/LocationsSlot.h"
#include "Game/Data/Merge/MergeSlot.h"
#include "Game/Data/Profiles/ProfilesSlot.h"
#include "Game/Data/Quests/QuestsMigrator.h"
#include "Game/Data/Skins/SkinsSlot.h"
#include "Game/Data/TutorialSlot.h"
#include "Game/Data/Units/UnitsSlot.h"
#include "engine/runtime/Settings.h"
#include "packages/persistence/LocalDistributor.h"
#include "packages/persistence/Storage.h"

namespace Game::Data {

using namespace Korvane::Persistence;

void DataScope::Configure(Engine::Scope& scope) {
    for (const std::shared_ptr<Engine::Asset>& info : Engine::Assets::All<Engine::Asset>("Infos"))
        scope.Instance(info);

    // The setting of the run goes before the authored period, which is the fallback.
    distributor = Engine::Make<LocalDistributor>(Engine::Settings::Number("autosavePeriod", autosavePeriod));
    scope.Instance<LocalDistributor, Distributor>(distributor);
    scope.OnBuild([this](Engine::Scope& built) { StartStorage(built.Get<Storage>()); });
}

void DataScope::StartStorage(Storage& storage) {
    const std::string saves = Engine::Settings::Text("saves", "");
    // Without the setting the storage keeps its own security. "plain" turns it off, and any other
    // text, even "Plain", turns it on.
    if (!saves.empty())
        storage.SetSecurity(saves == "plain" ? SecurityBehaviour::Never : SecurityBehaviour::Always);
    storage.InitBegin()
        .AddSlot<Core::TradeSlot>()
        .AddSlot<Core::TimeSlot>()
        .AddSlot<Core::AdsSlot>()
        .AddSlot<Core::AnalyticsSlot>()
        .AddSlot<LocationsSlot>()
        .AddSlot<UnitsSlot>()
        .AddSlot<BonusesSlot>()
        .AddSlot<TutorialSlot>()
        .AddSlot<ProfilesSlot>()
        .AddSlot<MergeSlot>()
        .AddSlot<SkinsSlot>()
        .AddNamedSlot<LocationSlot>()
        .AddNamedSlot<LocationTimeSlot>()
        .AddDistributor(distributor)
        .AddMigrator(std::make_shared<QuestsMigrator>())
        .InitEnd();
    // Migrators work on the state as a whole, so they run after InitEnd, when the slots are set
    // up.
    for (const auto& [version, migrator] : storage.Migrators())
        migrator->Migrate(*storage.GetState());
}

void DataScope::Describe(Engine::Description<DataScope>& d) {
    d.Bases<ScopeObject>();
    d.Authored<&DataScope::autosavePeriod>();
}

} // namespace Game::Data
