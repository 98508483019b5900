#include "Game/Data/DataScope.h"

#include "Core/Ads/AdsSlot.h"
#include "Core/Analytics/AnalyticsSlot.h"
#include "Core/Time/TimeSlot.h"
#include "Core/Trade/TradeSlot.h"
#include "Game/Data/Bonuses/BonusesSlot.h"
#include "Game/Data/Locations/LocationSlot.h"
#include "Game/Data/Locations/LocationsSlot.h"
#include "Game/Data/TutorialSlot.h"
#include "Game/Data/Units/UnitsSlot.h"
#include "packages/persistence/LocalDistributor.h"
#include "packages/persistence/Storage.h"

namespace Game::Data {

using namespace Korvane::Persistence;

void DataScope::Configure(Engine::Scope& scope) {
    for (const std::shared_ptr<Engine::Asset>& info : infos)
        scope.Instance(info);
    scope.Instance(storage);
    distributor = Engine::Make<LocalDistributor>(autoSavePeriod);
    scope.Instance<LocalDistributor, Distributor>(distributor);
    scope.OnBuild([this](Engine::Scope&) { StartStorage(); });
}

void DataScope::StartStorage() {
    storage->InitBegin()
        .AddSlot<Core::TradeSlot>()
        .AddSlot<Core::TimeSlot>()
        .AddSlot<Core::AdsSlot>()
        .AddSlot<Core::AnalyticsSlot>()
        .AddSlot<LocationsSlot>()
        .AddSlot<UnitsSlot>()
        .AddSlot<BonusesSlot>()
        .AddSlot<TutorialSlot>()
        .AddNamedSlot<LocationSlot>()
        .AddNamedSlot<LocationTimeSlot>()
        .AddDistributor(distributor)
        .InitEnd();
}

void DataScope::Describe(Engine::Description<DataScope>& d) {
    d.Bases<ScopeObject>();
    d.Authored("infos", &DataScope::infos);
    d.Authored("storage", &DataScope::storage);
    d.Authored("autoSavePeriod", &DataScope::autoSavePeriod);
}

} // namespace Game::Data
