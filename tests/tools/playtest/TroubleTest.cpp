// The windows of the arena, of the guards and of their brawls, in the real game.
#include "tools/playtest/Playtest.h"

#include "Game/Controller/Arena/FightingArenaController.h"
#include "Game/Controller/Battles/BattlesController.h"
#include "Game/Controller/LocationScope.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Ids/UnitsGroup.h"
#include "Game/Data/Units/UnitState.h"
#include "Game/View/Locations/LocationView.h"
#include "engine/canvas/Slider.h"
#include "engine/canvas/Text.h"
#include "engine/device/Input.h"
#include "engine/runtime/Log.h"
#include "engine/scene/Scene.h"
#include "packages/localization/Localizator.h"
#include "tests/ContentFolder.h"
#include "tests/tools/playtest/Windows.h"

#include <gmock/gmock.h>

using namespace Game;
using Engine::SceneObject;
using Engine::Scenes;

namespace {

const std::string Arena = "FightingArenaModal(1)/Panel/", Outcome = "BattleOutcomeModal(1)/Panel/",
                  Quarter = "QuarterModal(1)/Panel/";

class TroubleTest : public testing::Test {
protected:
    TroubleTest() { playtest.Seconds(6); }
    ~TroubleTest() override {
        for (const Engine::LogEntry& entry : Engine::Log::Entries())
            EXPECT_LT(entry.level, Engine::LogLevel::Error) << entry.text;
    }

    template <class T>
    static T& Logic() {
        return Scenes::Current().FindFirst<Controller::LocationScope>()->Container().Get<T>();
    }
    static SceneObject* Find(const std::string& path) { return Scenes::Current().FindObject(path); }
    static bool IsSeen(const std::string& path) { return Find(path)->IsActive(); }
    static std::string TextOf(const std::string& path) { return Find(path)->Get<Engine::Text>()->PlainText(); }
    static bool CanBePressed(const std::string& path) { return Find(path)->Get<Engine::Button>()->IsInteractable(); }
    static Controller::UnitController& Enter(const char* kind) {
        auto& units = Logic<Controller::UnitsController>();
        units.Add(Data::UnitIds::TryGet(kind), true);
        return *units.Get(Data::UnitIds::TryGet(kind)).back();
    }
    static void Dismiss(const char* kind) { Logic<Controller::UnitsController>().Remove(Data::UnitIds::TryGet(kind)); }
    static void DismissAllGuards() {
        while (Logic<Controller::UnitsController>().GetCountAll(Data::UnitIds::TryGet("Guard")) > 0)
            Dismiss("Guard");
    }
    static void Own(const char* module) {
        auto& controller = *Logic<Controller::LocationController>().TryGet(Data::ModuleDescriptor(module));
        controller.Upgrade();
        controller.FinishUpgrade();
    }
    void Open(const char* module) {
        auto& location = *Scenes::Current().FindFirst<View::LocationView>();
        location.Interact(*location.TryGet(Data::ModuleDescriptor(module)), nullptr, 0);
        playtest.Seconds(1);
    }
    void Tap(const std::string& path) {
        playtest.Tap(path);
        playtest.Seconds(0.7);
    }
    void Brawl() {
        Logic<Controller::BattlesController>().StartNecessityBattle(*Data::UnitsGroups::TryGet("Guests"));
        playtest.Seconds(1);
    }

    ContentFolder player;
    Playtest playtest{{.saveFolder = player.Path()}};
};

TEST_F(TroubleTest, AHeraldLetsThePlayerChooseTheShowOfTheEvening) {
    Own("FightingArena");
    Open("FightingArena");
    EXPECT_TRUE(IsSeen(Arena + "NoHerald") && IsSeen(Arena + "NoReward"));
    EXPECT_FALSE(CanBePressed(Arena + "Modes/Show"));
    Enter("FightPromoter");
    playtest.Frames(2);
    EXPECT_TRUE(IsSeen(Arena + "Question"));
    EXPECT_FALSE(CanBePressed(Arena + "Modes/Off")) << "that is on";
    Tap(Arena + "Modes/Show");
    EXPECT_EQ(Logic<Controller::FightingArenaController>().CurrentModeName(), "Show");
    EXPECT_EQ(TextOf(Arena + "Reward/Earns/Texts/Value"), " 25");
    EXPECT_EQ(TextOf(Arena + "Reward/Costs/Texts/Value"), " -10  ");

    playtest.Seconds(10 * 60); // from eight in the morning
    EXPECT_TRUE(IsSeen(Arena + "Now"));
    EXPECT_FALSE(CanBePressed(Arena + "Modes/Off") || CanBePressed(Arena + "Modes/Gala"));
    playtest.Seconds(2 * 60);
    EXPECT_TRUE(CanBePressed(Arena + "Modes/Off") && CanBePressed(Arena + "Modes/Gala"));
    Dismiss("FightPromoter");
    playtest.Frames(2);
    EXPECT_TRUE(IsSeen(Arena + "NoHerald") && IsSeen(Arena + "NoReward"));
}

TEST_F(TroubleTest, AWindowTellsHowABrawlEnded) {
    DismissAllGuards();
    Enter("Guest");
    Brawl();
    EXPECT_EQ(TextOf(Outcome + "Heading/Text"), "What a muddle!");
    EXPECT_EQ(TextOf(Outcome + "Loses/Text"), "Guards who see little stars: 0");
    Tap(Outcome + "Cake");
    EXPECT_FALSE(Find(Outcome));

    Enter("Guard");
    Enter("Guard");
    Brawl();
    EXPECT_FALSE(Find(Outcome)) << "they are at it";
    Dismiss("Guard");
    Dismiss("Guest");
    playtest.Seconds(1);
    EXPECT_EQ(TextOf(Outcome + "Heading/Text"), "All calm again!");
    EXPECT_EQ(TextOf(Outcome + "Loses/Text"), "Guards who need a sit-down: 1");
    playtest.Seconds(1);
}

TEST_F(TroubleTest, TheGuardPostShowsWhoWouldWin) {
    DismissAllGuards();
    Open("GuardPost");
    const auto share = [](const std::string& bar) { return Find(bar)->Get<Engine::Slider>()->GetNormalized(); };
    EXPECT_FLOAT_EQ(share(Quarter + "Own/Bar"), 0.5f) << "nobody is there";
    Tap(Quarter + "Close");
    Enter("Guard");
    Enter("Guest");
    Enter("Guest");
    Open("GuardPost");
    EXPECT_FLOAT_EQ(share(Quarter + "Own/Bar"), 0.5f);
    EXPECT_EQ(TextOf(Quarter + "Own/GuestsCount"), "Guests 2");
    EXPECT_EQ(Find(Quarter + "Own/Badges")->Children().size(), 1u);
    EXPECT_EQ(Find(Quarter + "Card/Stats")->Children().size(), 2u);
}

} // namespace
