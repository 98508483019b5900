#include "Game/Controller/Battles/BattlesController.h"

#include "Game/Controller/Care/InfirmaryController.h"
#include "Game/Controller/Care/IsolatorController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitGroupsController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Ids/UnitsGroup.h"
#include "Game/Data/Locations/LocationSlot.h"
#include "Game/Data/Units/UnitState.h"
#include "engine/device/Http.h"
#include "tests/Assets/Scripts/Game/Controller/Resort.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

using namespace Game;
using namespace Game::Controller;
using Data::UnitsGroups;
using Engine::TimeSpan;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class Battles : public testing::Test {
protected:
    Battles() {
        city.Open();
        city->SetActive(true);
        battles.OnBattleStarted.AddListener(&battles, [this] { story.emplace_back("brawl"); });
        battles.OnBattleFinished.AddListener(&battles, [this] { story.emplace_back("peace"); });
        city.Get<IsolatorController>().OnUnitIsolated.AddListener(
            &battles, [this](UnitController* unit, bool isolated) {
                story.push_back(unit->Descriptor().ToString() + (isolated ? " cools off" : " is back"));
            });
        while (!units.Get(UnitsGroups::TryGet("Guards")).empty())
            units.Remove(*units.Get(UnitsGroups::TryGet("Guards")).front());
        resort.Step(); // from now on the time of day is known, by which peace is counted
    }
    UnitController& Enter(std::string_view kind, double needs = 100) {
        units.Add(Data::UnitIds::TryGet(kind), true);
        UnitController& unit = *units.Get(Data::UnitIds::TryGet(kind)).back();
        for (const char* const need : {"Food", "Rest", "Hygiene", "Health"})
            if (IParam* const param = unit.TryGetParam(Data::ParamIds::TryGet(need)))
                param->Set(needs);
        return unit;
    }
    void Tick() { resort.Run(TimeSpan(0, 1, 0)); }

    Resort resort{{}};
    Resort::Place city = resort["City"];
    UnitsController& units = city.Get<UnitsController>();
    BattlesController& battles = city.Get<BattlesController>();
    std::vector<std::string> story;
};

} // namespace

TEST_F(Battles, AreLostAtOnceWithoutAGuardAndTheNextOneIsFree) {
    Enter("Guest", 20);
    Tick();
    EXPECT_THAT(story, ElementsAre("brawl", "peace"));
    EXPECT_TRUE(city.Get<UnitGroupsController>().Quotas().contains(UnitsGroups::TryGet("Guards")));
    EXPECT_THAT(battles.NecessityBattles(), IsEmpty());
    Tick();
    EXPECT_EQ(story.size(), 2) << "there is peace for a while";
    resort.Run(TimeSpan(2, 30, 0)); // 150 seconds
    EXPECT_EQ(story.size(), 4);
}

TEST_F(Battles, BeginForFunOnceOnlyBetweenOneAndTheGuards) {
    UnitController &challenger = Enter("GuestSpecial"), &other = Enter("GuestSpecial");
    const Engine::Callback<bool()> watched(&battles, [] { return true; });
    battles.isWatched = watched;
    EXPECT_FALSE(battles.TryQuarrel(challenger)) << "without a guard";
    const UnitController& guard = Enter("Guard");
    battles.KeepPeace();
    EXPECT_FALSE(battles.TryQuarrel(challenger)) << "so soon after the last one";
    resort.Run(TimeSpan(2, 30, 0)); // 150 seconds
    battles.isWatched.Clear();
    EXPECT_FALSE(battles.TryQuarrel(challenger)) << "nobody looks on";
    battles.isWatched = watched;
    EXPECT_TRUE(battles.TryQuarrel(challenger));
    EXPECT_EQ(battles.TryGet(other), nullptr);
    EXPECT_THAT(battles.TryGet(guard)->EnumerateEnemies(guard), ElementsAre(&challenger));

    units.Remove(challenger, UnitExit::OfSceneOnly);
    EXPECT_THAT(story, ElementsAre("brawl", "GuestSpecial cools off", "peace"));
    resort.Run(TimeSpan(2, 30, 0));
    EXPECT_FALSE(battles.TryQuarrel(other)) << "a second time";
}

TEST_F(Battles, EndWhenASideHasNobodyLeft) {
    UnitController &guard = Enter("Guard"), &first = Enter("Guest", 20), &second = Enter("Guest", 20);
    Tick();
    ASSERT_THAT(battles.NecessityBattles(), testing::SizeIs(1));
    GroupsBattleController& battle = *battles.NecessityBattles().front();
    EXPECT_EQ(battles.TryGet(first), &battle);
    EXPECT_EQ(battles.TryGet(Enter("Chef")), nullptr);
    EXPECT_THAT(battle.EnumerateEnemies(first), ElementsAre(&guard));
    EXPECT_THAT(battle.EnumerateEnemies(guard), ElementsAre(&first, &second));

    battle.AddParticipant(first);
    battle.AddParticipant(first);
    units.Remove(second); // never joined
    EXPECT_EQ(story.size(), 1);
    units.Remove(first, UnitExit::OfSceneOnly);
    EXPECT_THAT(story, ElementsAre("brawl", "Guest cools off", "peace"));
    EXPECT_FALSE(city.Get<UnitGroupsController>().Quotas().contains(UnitsGroups::TryGet("Guards")));
}

TEST_F(Battles, AreFoughtOutWithThoseWhoCameFromTea) {
    const UnitController& guard = Enter("Guard");
    UnitController &fighter = Enter("Guest", 20), &other = Enter("Guest", 20);
    for (UnitController* const hero : {&fighter, &other})
        hero->State()->SetModule(Data::ModuleDescriptor("VisitRoom"), city->Slot().Time().Value() + TimeSpan(2, 0, 0));
    battles.StartNecessityBattle(*UnitsGroups::TryGet("Guests"));
    battles.TryGet(fighter)->AddParticipant(fighter);
    EXPECT_THAT(battles.TryGet(guard)->EnumerateEnemies(guard), ElementsAre(&fighter));
}

TEST_F(Battles, LeaveThoseInPeaceWhoWaitForTheDoctor) {
    const UnitController &guard = Enter("Guard"), &patient = Enter("Guest", 5);
    Tick();
    EXPECT_THAT(story, IsEmpty()) << "they begin none";
    UnitController& hero = Enter("Guest", 20);
    Tick();
    EXPECT_THAT(story, ElementsAre("brawl"));
    EXPECT_EQ(battles.TryGet(patient), nullptr);
    EXPECT_THAT(battles.TryGet(guard)->EnumerateEnemies(guard), ElementsAre(&hero));

    battles.TryGet(hero)->AddParticipant(hero);
    hero.TryGetParam(Data::ParamIds::TryGet("Food"))->Set(5);
    EXPECT_THAT(battles.TryGet(guard)->EnumerateEnemies(guard), ElementsAre(&hero)) << "he fights to the end";
    units.Remove(hero, UnitExit::OfSceneOnly);
    EXPECT_THAT(story, ElementsAre("brawl", "Guest_1 cools off", "peace"));
}

TEST_F(Battles, AreBegunByWhoIsTroubledHimself) {
    Enter("Guard");
    UnitController& hero = Enter("Guest", 90);
    for (int i = 0; i < 4; i++)
        Enter("Guest", 5);
    Tick();
    EXPECT_THAT(story, IsEmpty()) << "others lie on the floor, and he feels well";
    EXPECT_NEAR(*battles.MoodOf(*UnitsGroups::TryGet("Guests")), 90, 1);
    for (const char* const need : {"Food", "Rest", "Hygiene", "Health"})
        hero.TryGetParam(Data::ParamIds::TryGet(need))->Set(30);
    Tick();
    EXPECT_THAT(story, ElementsAre("brawl"));
}

TEST_F(Battles, LetTheFallenCoolOffForTheirHours) {
    Enter("Guard");
    UnitController &hero = Enter("Guest", 20), &other = Enter("Guest");
    units.Remove(other, UnitExit::OfSceneOnly);
    EXPECT_THAT(story, IsEmpty()) << "nobody cools off in times of peace";
    units.Remove(other);
    Tick();
    units.Remove(hero, UnitExit::OfSceneOnly);
    EXPECT_THAT(city.Get<IsolatorController>().IsolatedUnits(), ElementsAre(&hero));
    EXPECT_EQ(story.back(), "peace");
    const double hunger = *hero.TryGetParam(Data::ParamIds::TryGet("Food"));
    resort.Run(TimeSpan(2, 30, 0));
    hero.TryGetParam(Data::ParamIds::TryGet("Rest"))->Set(10);
    resort.Run(TimeSpan(3, 20, 0));
    EXPECT_EQ(story.back(), "peace") << "nobody is there who could begin another brawl";
    EXPECT_TRUE(hero.State()->HasModuleExpiration());
    EXPECT_EQ(*hero.TryGetParam(Data::ParamIds::TryGet("Food")), hunger) << "nobody starves there";
    resort.Run(TimeSpan(0, 20, 0));
    EXPECT_THAT(city.Get<IsolatorController>().IsolatedUnits(), IsEmpty());
    EXPECT_EQ(story.back(), "Guest is back") << "he has time to eat before he brawls again";
}

TEST_F(Battles, LeaveTheSickToTheInfirmary) {
    UnitController& hero = Enter("Guest");
    IParam& health = *hero.TryGetParam(Data::ParamIds::TryGet("Health"));
    Tick();
    EXPECT_FALSE(hero.State()->HasModule());
    health.Set(25);
    Tick();
    EXPECT_TRUE(city.Get<InfirmaryController>().IsCritical(hero));
    EXPECT_EQ(hero.State()->GetModuleDescriptor().id, Data::ModuleIds::TryGet("Infirmary"));
}

TEST(BattlesOfALateClock, KeepThePeaceAsLongAsEver) {
    const auto date = [](int year) { return Engine::DateTime(year, 5, 1, 12, 0, 0, Engine::DateKind::Utc).Ticks(); };
    for (const int lastYear : {2036, 2016}) {
        const ContentFolder player;
        {
            Resort before({.saveFolder = player.Path(), .startDate = date(lastYear)});
            before.Run(TimeSpan(1, 0, 0));
            before.Save();
        }
        Resort resort(
            {.saveFolder = player.Path(), .settings = R"({"timeServer": "local:/late"})", .startDate = date(2026)});
        const Resort::Place city = resort["City"];
        city.Open();
        city->SetActive(true);
        auto& battles = city.Get<BattlesController>();
        int brawls = 0;
        battles.OnBattleStarted.AddListener(&battles, [&] { brawls++; });
        auto& units = city.Get<UnitsController>();
        while (!units.Get(UnitsGroups::TryGet("Guards")).empty())
            units.Remove(*units.Get(UnitsGroups::TryGet("Guards")).front());
        units.Add(Data::UnitIds::TryGet("Guest"), true);
        for (const char* const need : {"Food", "Rest", "Hygiene", "Health"})
            units.Get(Data::UnitIds::TryGet("Guest")).back()->TryGetParam(Data::ParamIds::TryGet(need))->Set(20);
        resort.Run(TimeSpan(0, 1, 0));
        EXPECT_EQ(brawls, 1) << lastYear;
        resort.program.Part<Engine::Http>().Answer(
            "local:/late", {&battles, [] { return Engine::HttpResponse{.body = "1777636800"}; }});
        resort.Run(TimeSpan(0, 30, 0));
        EXPECT_EQ(brawls, 1) << lastYear;
        resort.Run(TimeSpan(2, 30, 0));
        EXPECT_EQ(brawls, 2) << lastYear;
    }
}
