#include "Game/Controller/Arena/FightingArenaController.h"

#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Arena/FightingArenaInfo.h"
#include "tests/Assets/Scripts/Game/Controller/Returning.h"

using namespace Game;
using namespace Game::Controller;
using Engine::TimeSpan;

namespace {

struct Arena : Returning {
    Arena() { Restart(); }
    void Restart() {
        Returning::Restart();
        City().Open();
    }
    FightingArenaController& Controller() { return City().Get<FightingArenaController>(); }
    UnitsController& Units() { return City().Get<UnitsController>(); }
    void HireHerald() { Units().Add(Data::UnitIds::TryGet("FightPromoter"), true); }
    void DismissHerald() { Units().Remove(Data::UnitIds::TryGet("FightPromoter")); }
    // Up to an hour of the day.
    void RunUntil(int hour) {
        const TimeSpan now = City().Get<ScheduleController>().CurrentTime().Value().TimeOfDay();
        const TimeSpan wait = TimeSpan(hour, 1, 0) - now;
        resort->Run(wait < TimeSpan() ? wait + TimeSpan(24, 0, 0) : wait);
    }
    // What an hour brings beyond the income of all hours.
    double Earned() {
        const double before = City().Param("MoneySoft");
        resort->Run(TimeSpan(1, 0, 0));
        return City().Param("MoneySoft") - before - City().Param("MoneyGeneration");
    }
    double Cheering() { return City().Module("ArenaRing").TryGetParam(Data::ParamIds::TryGet("Rest"))->Value(); }
};

} // namespace

TEST_F(Arena, EarnsDuringTheShowWhileItHasAHerald) {
    EXPECT_EQ(Controller().CurrentModeName(), "Off");
    HireHerald();
    HireHerald();
    Controller().SetMode("Show");
    EXPECT_FALSE(Controller().IsArenaWork());
    EXPECT_NEAR(Earned(), 0, 0.01);
    // The player is elsewhere all the time.
    RunUntil(16);
    EXPECT_TRUE(Controller().IsArenaWork());
    EXPECT_NEAR(Earned(), Controller().DailyReward() / 2, 1);
    DismissHerald();
    EXPECT_EQ(Controller().CurrentModeName(), "Show") << "there is another one";
    DismissHerald();
    EXPECT_EQ(Controller().CurrentModeName(), "Off");
    EXPECT_NEAR(Earned(), 0, 0.01) << "a quiet day";
}

TEST_F(Arena, BringsWhatItPromisesAndIsWorthItInARichTownToo) {
    HireHerald();
    for (const double income : {0, 1'000'000}) {
        City().Param("MoneyGeneration").Set(income);
        double lesser = income;
        for (const char* const mode : {"Show", "Gala"}) {
            RunUntil(15);
            Controller().SetMode(mode);
            const double promised = Controller().DailyReward(), before = City().Param("MoneySoft");
            EXPECT_GE(promised, lesser) << mode;
            resort->Run(TimeSpan(4, 0, 0));
            EXPECT_NEAR(City().Param("MoneySoft") - before - 4 * income, promised, 1) << mode;
            lesser = 2 * promised;
        }
    }
}

TEST_F(Arena, TiresTheCrowdByItsMode) {
    HireHerald();
    Controller().SetMode("Show");
    City()->SetActive(true);
    EXPECT_EQ(Cheering(), -10);
    Controller().SetMode("Gala");
    EXPECT_EQ(Cheering(), -25);
    Controller().SetMode("Puppets");
    EXPECT_EQ(Cheering(), -25) << "nobody knows that one";
    Controller().SetMode("Show");
    Restart();
    City()->SetActive(true);
    EXPECT_EQ(Cheering(), -10) << "as the player chose";
    Controller().SetMode("Off");
    EXPECT_EQ(Cheering(), 0);
}
