// What the player has in the real game outlives the run and the visits to other places.
#include "tools/playtest/Playtest.h"

#include "Core/Trade/MoneyKinds.h"
#include "Core/Trade/TradeController.h"
#include "Game/Controller/Bank/BankController.h"
#include "Game/Controller/ControllerScope.h"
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
#include "engine/runtime/FrameLoop.h"
#include "engine/runtime/Numbers.h"
#include "engine/scene/Scene.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

using namespace Game;
using Controller::LocationController;
using Controller::ModuleController;
using Engine::Scenes;

namespace {

class ProgressTest : public testing::Test {
protected:
    template <class T>
    static T& Logic() {
        return Scenes::Current().FindFirst<Controller::ControllerScope>()->Container().Get<T>();
    }
    template <class T>
    static T& Of(const LocationController& location) {
        for (auto* const scope : Scenes::Current().FindAll<Controller::LocationScope>())
            if (&scope->Container().Get<LocationController>() == &location)
                return scope->Container().Get<T>();
        throw std::logic_error(location.Id().Name() + " has no scope.");
    }
    static LocationController& City() { return *Logic<Controller::LocationsController>().OwnedLocations().front(); }

    static void Visit(Playtest& playtest, const char* name) {
        auto& locations = Logic<Controller::LocationsController>();
        Data::LocationId& id = *Data::LocationIds::TryGet(name);
        if (!locations.IsOwned(id))
            locations.Own(id);
        locations.TrySetLocation(id);
        playtest.Seconds(6);
        ASSERT_TRUE(locations.TryGetOwned(id)->IsActive());
    }

    // Builds all that the player can pay, in the order in which it stands there.
    static void BuildAll(LocationController* location) {
        auto& trade = Logic<Core::TradeController>();
        for (ModuleController* const module : location->Modules())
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

    static void ExpectNoErrors() {
        for (const Engine::LogEntry& entry : Engine::Log::Entries())
            EXPECT_LT(entry.level, Engine::LogLevel::Error) << entry.text;
    }

    // Starts the game on a folder. Time stands still until all places were open, so that everything can be compared.
    static std::vector<std::string> FindAgain(const std::filesystem::path& folder) {
        Playtest playtest({.saveFolder = folder});
        Engine::FrameLoop::Current().timeScale = 0;
        playtest.Seconds(6);
        Visit(playtest, "Harbor");
        Visit(playtest, "City");
        ExpectNoErrors();
        return Belongings();
    }

    ContentFolder player;
};

TEST_F(ProgressTest, IsTheSameAfterTheGameWasClosedOrKilled) {
    const std::filesystem::path closed = player.Path() / "closed", killed = player.Path() / "killed";
    std::vector<std::string> whenSaved, whenClosed;
    {
        Playtest playtest({.saveFolder = closed});
        playtest.Seconds(6);
        Visit(playtest, "Harbor");
        Logic<Core::TradeController>().Earn(std::make_shared<Core::MoneySoft>(1e6 / 7));
        BuildAll(Logic<Controller::LocationsController>().CurrentLocation().Value());
        Visit(playtest, "City");
        Logic<Core::TradeController>().Earn(std::make_shared<Core::MoneySoft>(1e5 / 7));
        BuildAll(&City());
        playtest.Seconds(150);

        whenSaved = Belongings();
        playtest.Save();
        std::filesystem::copy(closed, killed, std::filesystem::copy_options::recursive);
        BuildAll(&City());
        playtest.Seconds(70);
        whenClosed = Belongings();
    }
    EXPECT_THAT(whenSaved, testing::Contains(testing::HasSubstr("/Unit[")));
    EXPECT_NE(whenClosed, whenSaved);
    EXPECT_THAT(FindAgain(killed), testing::ElementsAreArray(whenSaved));
    EXPECT_THAT(FindAgain(closed), testing::ElementsAreArray(whenClosed));
}

TEST_F(ProgressTest, GoesOnWhileOtherPlacesAreVisited) {
    Playtest playtest({.saveFolder = player.Path()});
    playtest.Seconds(6);
    Visit(playtest, "Harbor");
    Visit(playtest, "City");
    const auto countObjects = [] {
        size_t count = 0;
        for (const auto& scene : Scenes::Current().Open())
            count += scene->Root().GetAllInChildren<Engine::Component>(true).size();
        return count;
    };
    const size_t before = countObjects();
    const size_t numbers = Belongings().size();
    const auto money = [] { return City().RootModule().TryGetParam(Data::ParamIds::MoneySoft())->Value(); };
    const double income = *City().RootModule().TryGetParam(Data::ParamIds::TryGet("MoneyGeneration"));
    const double start = money();
    const auto clock = [] { return Of<Controller::ScheduleController>(City()).CurrentTime().Value(); };
    const Engine::DateTime begin = clock();
    for (int i = 0; i < 5; ++i) {
        Visit(playtest, "Harbor");
        Visit(playtest, "City");
        EXPECT_TRUE(Of<Controller::BankController>(City()).Reward().Value().IsAny()) << "the bank has paid as well";
    }
    EXPECT_EQ(countObjects(), before);
    EXPECT_EQ(Belongings().size(), numbers);
    const int64_t hours =
        clock().Ticks() / Engine::TimeSpan::TicksPerHour - begin.Ticks() / Engine::TimeSpan::TicksPerHour;
    EXPECT_EQ(money(), start + double(hours) * income);
    ExpectNoErrors();
}

// Before a place was open in this run, it earns what it earns without its rooms.
TEST_F(ProgressTest, PaysForPlacesThatWereNotOpenYet) {
    Playtest playtest({.saveFolder = player.Path()});
    playtest.Seconds(6);
    Visit(playtest, "Harbor");
    Visit(playtest, "City");
    LocationController* harbor = nullptr;
    const auto valueOf = [&harbor](const char* param) {
        harbor = Logic<Controller::LocationsController>().TryGetOwned(*Data::LocationIds::TryGet("Harbor"));
        return harbor->RootModule().TryGetParam(Data::ParamIds::TryGet(param))->Value();
    };
    const double money = valueOf("MoneySoft");
    playtest.Restart(0.25);
    playtest.Seconds(6 + 5 * 60);
    const double earned = valueOf("MoneySoft") - money;
    EXPECT_NEAR(earned / harbor->Info().moneySoftBaseIncome, 5, 1); // a real minute is an hour there
    Visit(playtest, "Harbor");
    const auto& reward = Of<Controller::BankController>(*harbor).Reward().Value();
    ASSERT_EQ(reward.money.size(), 1u);
    EXPECT_NEAR(reward.money[0]->Amount(), 20 * valueOf("MoneyGeneration"), 0.3 * valueOf("MoneyGeneration"));
}

} // namespace
