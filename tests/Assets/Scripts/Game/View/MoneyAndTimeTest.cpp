// What only shows in a whole game: money that belongs to the shown location, and timers that ran out meanwhile.
#include "Location.h"

#include "Core/Analytics/AnalyticsController.h"
#include "Core/Time/TimeController.h"
#include "Core/Time/TimeSlot.h"
#include "Core/Trade/TradeController.h"
#include "Game/Controller/ControllerScope.h"
#include "Game/Controller/LocationScope.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Params/IParamsContainer.h"
#include "packages/persistence/Distributor.h"

#include <gmock/gmock.h>

using Engine::DateTime;
using Engine::TimeSpan;
using namespace Game::Controller;

TEST(Money, OfTheLocationPaysForItsModules) {
    const Location location;
    Engine::Scope& scope = location.Find<LocationScope>()->Container();
    IParam& money = *scope.Get<IParamsContainer>().TryGetParam(Game::Data::ParamIds::MoneySoft());
    money.Set(1e6);
    const auto price = location.Module("Room", 1).TryGetPrice();
    EXPECT_EQ(scope.Get<Core::TradeController>().Pay(price)->Result(), true);
    EXPECT_EQ(money, 1e6 - price->Amount());
}

TEST(Money, OfTheLocationIsCountedWhenItIsSpent) {
    const Location location;
    Engine::Scope& scope = location.Find<LocationScope>()->Container();
    IParam& money = *scope.Get<IParamsContainer>().TryGetParam(Game::Data::ParamIds::MoneySoft());
    const auto& analytics = scope.Get<Core::AnalyticsController>();
    money.Set(100);
    const double before = analytics.Get("money_city_moneysoft_spend");
    for (const double amount : {75, 90, 80})
        money.Set(amount);
    EXPECT_EQ(analytics.Get("money_city_moneysoft_spend") - before, 35);
}

TEST(Timers, RunOutOnlyWhenTheLocationsAreThere) {
    constexpr char Bed[] = R"({"name": "Bed", "ModuleView": {"id": "Bed"}})";
    const ContentFolder saves;
    const DateTime start(2026, 12, 24);
    const auto logic = [] { return Engine::Scenes::Current().FindFirst<ControllerScope>(); };
    {
        const Location location(Bed, {.saveFolder = saves.Path(), .startDate = start.Ticks()});
        Engine::Scope& scope = logic()->Container();
        scope.Get<Core::TimeController>().SetTimer("Holiday", TimeSpan(0, 0, 5), true);
        scope.Get<Korvane::Persistence::Distributor>().Save(true);
    }
    bool wasWaiting = false;
    const auto look = [&] {
        if (wasWaiting || !logic() || !logic()->IsBuilt())
            return;
        wasWaiting = logic()->Container().Get<Core::TimeSlot>().TryGet("Holiday") != nullptr;
        const auto* const scope = Engine::Scenes::Current().FindFirst<LocationScope>();
        EXPECT_TRUE(scope && scope->IsBuilt());
    };
    const Location location(Bed, {.saveFolder = saves.Path(), .startDate = (start + TimeSpan(1, 0, 0)).Ticks()}, look);
    EXPECT_TRUE(wasWaiting);
    EXPECT_FALSE(logic()->Container().Get<Core::TimeSlot>().TryGet("Holiday"));
}
