// What the player has in the real game outlives the run and the visits to other places.
#include "GameTest.h"

#include "Core/Trade/TradeController.h"
#include "Game/Controller/Bank/BankController.h"
#include "Game/Controller/LocationScope.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Locations/LocationsController.h"
#include "Game/Controller/Modules/RootModuleController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/Data/Params/ParamInfo.h"
#include "Game/Data/Units/UnitState.h"
#include "engine/runtime/Numbers.h"

using namespace Game;
using Controller::LocationController;
using Controller::ModuleController;
using Engine::Scenes;

namespace {

struct ProgressTest : GameTest {
    template <class T>
    static T& Of(const LocationController& location) {
        for (auto* const scope : Scenes::Current().FindAll<Controller::LocationScope>())
            if (&scope->Container().Get<LocationController>() == &location)
                return scope->Container().Get<T>();
        throw std::logic_error(location.Id().Name() + " has no scope.");
    }
    static LocationController& Town() { return *Logic<Controller::LocationsController>().OwnedLocations().front(); }

    // Builds all that the player can pay, in the order in which it stands there.
    static void BuildAll() {
        auto& trade = Logic<Core::TradeController>();
        for (ModuleController* const module : City().Modules())
            if (const auto price = module->TryGetPrice();
                price && module->GetNextGradeFailures().empty() && trade.CanPay(price)) {
                trade.Pay(price);
                module->Upgrade();
            }
    }

    // Every number that the player has, to the last digit.
    static std::vector<std::string> Belongings() {
        std::vector<std::string> all;
        const auto add = [&all](const std::string& what, double number) {
            all.push_back(what + " = " + Engine::FormatNumber(number));
        };
        const auto addParam = [&add](const std::string& whose, const Controller::IParam& param) {
            if (param.Info())
                add(whose + "/" + param.Info()->id->Name(), param);
        };
        for (LocationController* const location : Logic<Controller::LocationsController>().OwnedLocations()) {
            const std::string name = location->Id().Name() + "/";
            add(name + "clock", double(Of<Controller::ScheduleController>(*location).CurrentTime().Value().Ticks()));
            for (ModuleController* const module : location->RootModule().EnumerateDescending(true)) {
                const std::string title = name + module->Descriptor().ToString();
                add(title + " remaining", double(module->UpgradeDurationRemain().Value()));
                for (const auto& [id, param] : module->Params())
                    // How long tasting takes follows who is tasting at the moment.
                    if (!title.ends_with("TastingCorner") || id->Name() != "UsageDuration")
                        addParam(title, *param);
            }
            const auto& units = Of<Controller::UnitsController>(*location);
            for (const Controller::UnitController* const unit : units.All())
                for (const Controller::IParam* const param : unit->Params())
                    // Who hasn't registered comes anew, and patients fall ill again.
                    if (units.IsPersisted(*unit) &&
                        !(unit->State()->HasModule() && param->Info()->id->Name() == "Health"))
                        addParam(name + unit->ToString(), *param);
        }
        std::ranges::sort(all); // people come back in the order in which they registered
        return all;
    }

    // What is there again. Time stands still until all places were open, so that everything can be compared.
    std::vector<std::string> FindAgain() {
        playtest.SetTimeScale(0);
        playtest.Seconds(6);
        Visit("Harbor");
        Visit("City");
        return Belongings();
    }
};

TEST_F(ProgressTest, IsTheSameAfterTheGameWasKilledOrClosed) {
    Visit("Harbor");
    Earn(1e6 / 7);
    BuildAll();
    Visit("City");
    Earn(1e5 / 7);
    BuildAll();
    playtest.Seconds(150);
    const auto whenSaved = Belongings();
    EXPECT_THAT(whenSaved, testing::Contains(testing::HasSubstr("/Unit[")));
    playtest.Save();
    BuildAll();
    playtest.Seconds(20);
    EXPECT_NE(Belongings(), whenSaved);
    playtest.Kill();
    EXPECT_THAT(FindAgain(), testing::ElementsAreArray(whenSaved));

    playtest.SetTimeScale(1);
    BuildAll();
    playtest.Seconds(70);
    const auto whenClosed = Belongings();
    EXPECT_NE(whenClosed, whenSaved);
    playtest.Restart();
    EXPECT_THAT(FindAgain(), testing::ElementsAreArray(whenClosed));
}

TEST_F(ProgressTest, GoesOnWhileOtherPlacesAreVisited) {
    Visit("Harbor");
    Visit("City");
    const auto countObjects = [] {
        size_t count = 0;
        for (const auto& scene : Scenes::Current().Open())
            count += scene->Root().GetAllInChildren<Engine::Component>(true).size();
        return count;
    };
    const size_t before = countObjects();
    const size_t numbers = Belongings().size();
    const auto money = [] { return Town().Params().TryGetParam(Data::ParamIds::MoneySoft())->Value(); };
    const double income = *Town().Params().TryGetParam(Data::ParamIds::TryGet("MoneyGeneration"));
    const double start = money();
    const auto clock = [] { return Of<Controller::ScheduleController>(Town()).CurrentTime().Value(); };
    const Engine::DateTime begin = clock();
    for (int i = 0; i < 5; ++i) {
        Visit("Harbor");
        Visit("City");
        EXPECT_TRUE(Of<Controller::BankController>(Town()).Reward().Value().IsAny()) << "the bank has paid as well";
    }
    EXPECT_EQ(countObjects(), before);
    EXPECT_EQ(Belongings().size(), numbers);
    const int64_t hours =
        clock().Ticks() / Engine::TimeSpan::TicksPerHour - begin.Ticks() / Engine::TimeSpan::TicksPerHour;
    EXPECT_EQ(money(), start + double(hours) * income);
}

TEST_F(ProgressTest, AllSitesGoOnWhileThePlayerIsAway) {
    const auto sites = {"Sector", "Bathroom", "Laundry", "VisitRoom"};
    for (const char* const site : sites) {
        Module(site).Upgrade();
        Module(site).UpgradeDurationRemain().Set(600);
    }
    Restart(1);
    Tap("BankModal(1)/Panel/Gain/Choices/Collect");
    playtest.Seconds(1);
    for (const char* const site : sites)
        EXPECT_FALSE(Module(site).IsUpgrading()) << site;
}

// Before a place was open in this run, it earns what it earns without its rooms.
TEST_F(ProgressTest, PaysForPlacesThatWereNotOpenYet) {
    Visit("Harbor");
    Visit("City");
    LocationController* harbor = nullptr;
    const auto valueOf = [&harbor](const char* param) {
        harbor = Logic<Controller::LocationsController>().TryGetOwned(*Data::LocationIds::TryGet("Harbor"));
        return harbor->Params().TryGetParam(Data::ParamIds::TryGet(param))->Value();
    };
    const double money = valueOf("MoneySoft");
    Restart(0.25);
    playtest.Seconds(5 * 60);
    const double earned = valueOf("MoneySoft") - money;
    EXPECT_NEAR(earned / harbor->Info().moneySoftBaseIncome, 5, 1); // a real minute is an hour there
    Visit("Harbor");
    const auto& reward = Of<Controller::BankController>(*harbor).Reward().Value();
    ASSERT_EQ(reward.money.size(), 1u);
    EXPECT_NEAR(reward.money[0]->Amount(), 20 * valueOf("MoneyGeneration"), 0.3 * valueOf("MoneyGeneration"));
}

} // namespace
