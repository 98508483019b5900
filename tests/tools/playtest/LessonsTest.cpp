// Steward Pip shows a newcomer around, and nobody gets stuck in his lessons.
#include "tools/playtest/Playtest.h"

#include "Core/Trade/TradeSlot.h"
#include "Game/Controller/Battles/BattlesController.h"
#include "Game/Controller/ControllerScope.h"
#include "Game/Controller/LocationScope.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Locations/LocationsController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Modules/RootModuleController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Research/ResearchController.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Ids/UnitsGroup.h"
#include "Game/Data/TutorialSlot.h"
#include "Game/UI/Bank/BankModal.h"
#include "Game/UI/Battles/BattleOutcomeModal.h"
#include "Game/UI/Congratulations/NewModals.h"
#include "Game/UI/Merge/MergeModal.h"
#include "Game/UI/Shop/ShopModal.h"
#include "Game/UI/Skins/SkinsModal.h"
#include "Game/UI/Tutorial/AreaModal.h"
#include "Game/UI/Tutorial/CutsceneModal.h"
#include "Game/UI/Tutorial/Finger.h"
#include "Game/UI/Tutorial/Scenario.h"
#include "Game/UI/Tutorial/TutorialSpeechModal.h"
#include "Game/View/Camera/CameraController.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Rectangle.h"
#include "engine/device/Screen.h"
#include "engine/scene/Scene.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

#include <set>

using namespace Game;
using namespace Game::UI::Tutorial;
using Engine::Scenes;
using testing::ElementsAre;

namespace {

struct LessonsTest : testing::Test {
    ~LessonsTest() override {
        for (const Engine::LogEntry& entry : Engine::Log::Entries())
            EXPECT_LT(entry.level, Engine::LogLevel::Warning) << entry.text;
    }

    static Engine::Scope& Logic() { return Scenes::Current().FindFirst<Controller::ControllerScope>()->Container(); }
    static Controller::LocationController& City() {
        return *Logic().Get<Controller::LocationsController>().CurrentLocation().Value();
    }
    static const std::vector<std::string>& Finished() { return Logic().Get<Data::TutorialSlot>().finishedScenarios; }

    static double Gems() { return Logic().Get<Core::TradeSlot>().GetMoney("Hard"); }

    static bool IsSeen(const Engine::SceneObject& object) {
        const auto* const group = object.Get<Engine::CanvasGroup>();
        return (!group || group->alpha > 0.5f) && (!object.Parent() || IsSeen(*object.Parent()));
    }

    // Reads on, or taps what the glove points at. Closes the window that welcomes him back: no lesson begins below it.
    void Obey() {
        if (const auto* const speech = Scenes::Current().FindFirst<TutorialSpeechModal>()) {
            playtest.Tap(speech->Object().Path());
            return;
        }
        const auto* const finger = Scenes::Current().FindFirst<Finger>();
        const auto* const area = Scenes::Current().FindFirst<AreaModal>();
        if (!finger) {
            if (const auto* const welcome = Scenes::Current().FindFirst<UI::BankModal>())
                playtest.Tap(welcome->Object().Path() + "/Panel/Close");
            return;
        }
        if (!IsSeen(finger->Object()))
            return;
        if (const auto* const glove = finger->Object().Find("Hand")) {
            const float right = Engine::Program::Part<Engine::Screen>().Size().x;
            EXPECT_LE(glove->Get<Engine::Rectangle>()->ScreenBounds().Max().x, right) << glove->Path();
        }
        if (area && !finger->Object().Parent()->Get<Engine::Rectangle>())
            playtest.Tap(area->Object().Path() + "/Area");
        else
            playtest.Tap(playtest.Lesson()["pointsAt"].AsText());
    }
    void ObeyFor(double seconds, size_t lessons = 5) {
        for (double passed = 0; passed < seconds && Finished().size() < lessons; passed += 1) {
            playtest.Frames(20, 0.05);
            Obey();
        }
    }

    void ObeyUntilPointedAt(std::string_view path) {
        for (int second = 0; second < 180; second++) {
            playtest.Frames(20, 0.05);
            const Engine::Json lesson = playtest.Lesson();
            if (const Engine::Json* const at = lesson.Find("pointsAt"); at && at->AsText() == path)
                return;
            Obey();
        }
        throw std::logic_error("Nobody points at " + std::string(path));
    }

    void BuildEverything() {
        for (Controller::ModuleController* const module : City().Modules())
            if (!module->IsOwned()) {
                module->Upgrade();
                module->FinishUpgrade();
            }
    }
    // The player comes back, and has had all other lessons. Gives the number of all.
    size_t ReturnForOnly(const std::set<std::string>& lessons) {
        auto& slot = Logic().Get<Data::TutorialSlot>();
        slot.finishedScenarios.clear();
        for (const Scenario* const scenario : Scenarios::All())
            if (!lessons.contains(scenario->ScenarioName()))
                slot.finishedScenarios.push_back(scenario->ScenarioName());
        slot.SetDirty();
        playtest.Restart();
        playtest.Seconds(6);
        return Scenarios::All().size();
    }

    ContentFolder player;
    Playtest playtest{{.saveFolder = player.Path(), .settings = R"({"lessons": true})", .seed = 1}};
};

TEST_F(LessonsTest, LeadTheObedientPlayerThroughTheFirstMinutes) {
    playtest.Seconds(5);
    const double gems = Gems();
    ObeyFor(180);
    EXPECT_THAT(Finished(), ElementsAre("registration", "build", "upgrade", "hire", "quest"));
    ObeyFor(300, 7);
    EXPECT_THAT(Finished(), testing::Contains("profile")) << "a legend has come, and the album was opened";
    EXPECT_EQ(Engine::FrameLoop::Current().timeScale, 1);
    EXPECT_EQ(Gems(), gems);
}

// A kill is a start without a save, a restart a start with one.
TEST_F(LessonsTest, GoOnAfterEveryStart) {
    for (int lesson = 0; lesson < 5; lesson++) {
        playtest.Restart();
        playtest.Seconds(7);
        ObeyFor(90, size_t(lesson) + 1);
        ASSERT_EQ(Finished().size(), size_t(lesson) + 1);
    }
}

TEST_F(LessonsTest, NobodyIsWelcomedBackInTheMiddleOfTheOneAboutHeroes) {
    playtest.Seconds(5);
    ObeyFor(300, 6);
    playtest.Restart(8);
    playtest.Seconds(7);
    EXPECT_EQ(playtest.Lesson()["running"].Items().size(), 1u);
    EXPECT_FALSE(Scenes::Current().FindFirst<UI::BankModal>());
}

TEST_F(LessonsTest, TheFirstHeroDozesWhereHisRoomWillBeAndThenLiesDownInIt) {
    playtest.Seconds(5);
    const char* const plot = "Place/Modules/Rooms/Room_1";
    ObeyUntilPointedAt(plot);
    Engine::Json hero = playtest.Unit("Guest");
    EXPECT_THAT(hero["action"].AsText(), testing::HasSubstr("Doze on the plot"));
    EXPECT_TRUE(hero["isAtIt"].AsBool());
    EXPECT_THAT(playtest.Show(plot).Dump(), testing::HasSubstr("Free"));
    ObeyUntilPointedAt("Place/Modules/Rooms/Room");
    hero = playtest.Unit("Guest");
    EXPECT_THAT(hero["action"].AsText(), testing::HasSubstr("Room_1/Bed"));
}

// The player tries everything but what he is asked for.
TEST_F(LessonsTest, LeaveNothingToBuyOnTheWay) {
    playtest.Seconds(5);
    const auto money = [] { return City().RootModule().TryGetParam(Data::ParamIds::MoneySoft()); };
    ObeyUntilPointedAt("ModuleUpgradeModal(1)/Panel/Toggles/bed");
    money()->Set(1000);
    playtest.Tap("ModuleUpgradeModal(1)/Panel/Upgrade");
    playtest.Seconds(1);
    EXPECT_GT(money()->Value(), 990) << "no more went than for a meal";

    ObeyUntilPointedAt("HUDModal(0)/Dock/Staff");
    playtest.Tap("HUDModal(0)/Dock/Shop");
    playtest.Seconds(1);
    EXPECT_FALSE(Scenes::Current().FindFirst<UI::ShopModal>());

    ObeyUntilPointedAt("UnitsStaffModal(1)/Panel/List/Rows/Chef/Hire");
    playtest.Tap("UnitsStaffModal(1)/Panel/Wardrobe");
    playtest.Seconds(1);
    EXPECT_FALSE(Scenes::Current().FindFirst<UI::SkinsModal>());
}

// In a town where everything stands, each lesson that has a moment there comes once, and ends.
TEST_F(LessonsTest, EndOneByOneInATownThatIsBuilt) {
    playtest.Seconds(5);
    BuildEverything();
    // First the one about heroes, as long as none is there.
    for (const char* const lesson : {"profile", "upgrade", "hire", "quest", "research", "decorations", "royalMuster"}) {
        const size_t all = ReturnForOnly({lesson});
        ObeyFor(90, all);
        EXPECT_EQ(Finished().size(), all) << lesson;
        EXPECT_TRUE(Scenes::Current().FindObject("HUDModal(0)/Dock/Staff")->IsActive()) << lesson;
    }
}

TEST_F(LessonsTest, WaitInTownWhileThePlayerIsWhereTheirBuildingIsUnknown) {
    playtest.Seconds(5);
    for (const char* const lesson : {"research", "royalMuster", "merge"}) {
        ReturnForOnly({lesson});
        auto& locations = Logic().Get<Controller::LocationsController>();
        Data::LocationId& harbor = *Data::LocationIds::TryGet("Harbor");
        if (!locations.IsOwned(harbor))
            locations.Own(harbor);
        locations.TrySetLocation(harbor);
        playtest.Seconds(6);
        EXPECT_EQ(playtest.Lesson()["running"].Items().size(), 0u) << lesson;
        EXPECT_TRUE(Scenes::Current().FindObject("HUDModal(0)/Dock/Staff")->IsActive()) << lesson;
        locations.TrySetLocation(*Data::LocationIds::TryGet("City"));
        playtest.Seconds(6);
    }
}

TEST_F(LessonsTest, LetNoNewIdeaBeCelebratedInTheMiddle) {
    playtest.Seconds(5);
    BuildEverything();
    auto& research =
        Scenes::Current().FindFirst<Controller::LocationScope>()->Container().Get<Controller::ResearchController>();
    research.StartResearch(*research.TryGetResearchInfo("FightingArena"), Engine::TimeSpan::FromSeconds(50));
    const size_t all = ReturnForOnly({"research"});
    playtest.Press(Engine::Key::Back); // what the resort earned
    ObeyFor(90, all);
    EXPECT_EQ(Finished().size(), all);
    playtest.Seconds(3);
    EXPECT_TRUE(Scenes::Current().FindFirst<UI::NewAreaModal>());
}

TEST_F(LessonsTest, AuntAugustaWelcomesThePlayerFromWithinTheGarden) {
    playtest.Seconds(5);
    const size_t all = ReturnForOnly({"gardenEvent"});
    auto& locations = Logic().Get<Controller::LocationsController>();
    Data::LocationId& garden = *Data::LocationIds::TryGet("Garden");
    locations.Own(garden);
    locations.TrySetLocation(garden);
    playtest.Seconds(6);
    const Engine::Ref<Engine::SceneObject> aunt = Scenes::Current().FindObject("Place/Aunt Augusta");
    EXPECT_TRUE(aunt->IsActive());
    ObeyFor(30, all);
    EXPECT_EQ(Finished().size(), all);
    EXPECT_FALSE(aunt && aunt->IsActive());
}

TEST_F(LessonsTest, WaitUntilTheWindowOfTheOneBeforeIsShut) {
    playtest.Seconds(5);
    BuildEverything();
    const size_t all = ReturnForOnly({"decorations", "royalMuster"});
    ObeyFor(30, all - 1);
    playtest.Seconds(2);
    ASSERT_EQ(Finished().size(), all - 1);
    EXPECT_EQ(playtest.Lesson()["running"].Items().size(), 0u);
    for (int window = 0; window < 2; window++) { // the one that welcomes him back, too
        playtest.Do("key back");
        playtest.Seconds(1);
    }
    EXPECT_EQ(playtest.Lesson()["running"].Items().size(), 1u);
}

TEST_F(LessonsTest, NothingElseOnTheHUDCanBePressedWhilePipPointsAtAButton) {
    playtest.Seconds(5);
    BuildEverything();
    ReturnForOnly({"decorations"});
    ObeyUntilPointedAt("HUDModal(0)/Dock/Decorations");
    playtest.Seconds(3); // finished quests slide in
    EXPECT_THAT(playtest.Show("HUDModal(0)/Goals").Dump(), testing::Not(testing::HasSubstr("\"canBePressed\":true")));
}

TEST_F(LessonsTest, TheFountainStaysInSightWhileThePlayerTriesThingsOn) {
    playtest.Seconds(5);
    BuildEverything();
    const size_t all = ReturnForOnly({"decorations"});
    ObeyUntilPointedAt("HUDModal(0)/Dock/Decorations");
    Obey();
    playtest.Seconds(3);
    const auto* const camera = Scenes::Current().FindFirst<View::CameraController>();
    const float size = camera->Size();
    ObeyFor(20, all);
    playtest.Seconds(2);
    EXPECT_EQ(Finished().size(), all);
    EXPECT_NEAR(camera->Size(), size, 0.1);
}

TEST_F(LessonsTest, TheOneAboutLostThingsCanBeLeftAndComesAgain) {
    playtest.Seconds(5);
    BuildEverything();
    for (const int steps : {0, 1}) { // before the box is searched, and while two things wait to become one
        ReturnForOnly({"merge"});
        if (Scenes::Current().FindFirst<UI::BankModal>()) { // greets those who come back
            playtest.Do("key back");
            playtest.Seconds(1);
        }
        playtest.Tap("HUDModal(0)/Goals/LostFound");
        playtest.Seconds(1);
        for (int i = 0; i < steps; i++)
            Obey();
        playtest.Seconds(1);
        EXPECT_EQ(playtest.Lesson()["running"].Items().size(), 1u);
        playtest.Do("key back");
        playtest.Seconds(1);
        EXPECT_EQ(playtest.Lesson()["running"].Items().size(), 0u);
        EXPECT_FALSE(Scenes::Current().FindFirst<UI::MergeModal>());
        EXPECT_NE(Scenes::Current().FindObject("HUDModal(0)/Goals/LostFound/Points")->LocalScale().x, 0);
        EXPECT_THAT(Finished(), testing::Not(testing::Contains("merge")));
    }
}

TEST_F(LessonsTest, TheMessageAboutFullJarsIsTypedOutLikeAllOthers) {
    playtest.Seconds(5);
    BuildEverything();
    ReturnForOnly({"inspection"});
    const auto* const city = Scenes::Current().FindFirst<Controller::LocationScope>();
    city->Container().Get<Controller::ScheduleController>().Skip(
        Engine::TimeSpan::FromHours(11.5)); // he comes at eight
    const auto isAboutFullJars = [] {
        const auto* const speech = Scenes::Current().FindFirst<TutorialSpeechModal>();
        return speech && speech->Message().starts_with("Four jars");
    };
    for (int tap = 0; tap < 200 && !isAboutFullJars(); tap++) {
        playtest.Seconds(0.5);
        Obey();
    }
    ASSERT_TRUE(isAboutFullJars());
    playtest.Seconds(3);
    Obey();
    EXPECT_FALSE(isAboutFullJars());
}

TEST_F(LessonsTest, ASkippedFilmIsOverAtOnceAndTheGameRunsOnAsUsual) {
    playtest.Seconds(5);
    while (!Scenes::Current().FindFirst<CutsceneModal>()) {
        playtest.Seconds(1);
        Obey();
    }
    playtest.Seconds(1); // else the first tap still belongs to what Pip said
    const std::string film = Scenes::Current().FindFirst<CutsceneModal>()->Object().Path();
    playtest.Tap(film);
    playtest.Tap(film);
    EXPECT_EQ(Engine::FrameLoop::Current().timeScale, 25);
    playtest.Seconds(2);
    EXPECT_NE(Engine::FrameLoop::Current().timeScale, 25);
    EXPECT_TRUE(Scenes::Current().FindFirst<TutorialSpeechModal>());
}

TEST_F(LessonsTest, AFilmIsOverAtOnceAlsoWhenItIsSkippedBeforeHeSetsOut) {
    playtest.Seconds(5);
    while (playtest.Units().Dump().find("Doze on the plot") == std::string::npos) {
        playtest.Frames(6);
        Obey();
    }
    const std::string film = Scenes::Current().FindFirst<CutsceneModal>()->Object().Path();
    playtest.Tap(film);
    playtest.Tap(film);
    playtest.Seconds(1);
    EXPECT_THAT(Finished(), ElementsAre("registration"));
}

TEST_F(LessonsTest, HeroesRunOffAfterEachBrawlThatTheyWinAlsoWhenTheFilmsAreSkipped) {
    playtest.Seconds(5);
    ReturnForOnly({"battle_during", "battle_win_guests"});
    Engine::Scope& city = Scenes::Current().FindFirst<Controller::LocationScope>()->Container();
    auto& units = city.Get<Controller::UnitsController>();
    const Data::UnitsGroup& guests = *Data::UnitsGroups::TryGet("Guests");
    for (Controller::UnitController* const guard : units.Get(Data::UnitsGroups::TryGet("Guards")))
        units.Remove(*guard);
    for (const char* const brawl : {"the first one", "the second one"}) {
        for (int i = 0; i < 3; i++)
            units.Add(Data::UnitIds::TryGet("Guest"), true);
        std::vector<Engine::Ref<Controller::UnitController>> winners;
        for (Controller::UnitController* const guest : units.Get(&guests))
            winners.emplace_back(guest);
        city.Get<Controller::BattlesController>().StartNecessityBattle(guests);
        playtest.Seconds(0.5);
        ASSERT_FALSE(playtest.Lesson()["running"].Items().empty()) << brawl;
        for (int second = 0; second < 60 && !playtest.Lesson()["running"].Items().empty(); second++) {
            if (const auto* const film = Scenes::Current().FindFirst<CutsceneModal>())
                for (int tap = 0; tap < 2; tap++)
                    playtest.Tap(film->Object().Path());
            else if (const auto* const outcome = Scenes::Current().FindFirst<UI::BattleOutcomeModal>())
                playtest.Tap(outcome->Object().Path() + "/Panel/Close");
            playtest.Seconds(1);
        }
        EXPECT_THAT(winners, testing::Each(nullptr)) << brawl;
        EXPECT_EQ(Engine::FrameLoop::Current().timeScale, 1) << brawl;
        EXPECT_TRUE(Scenes::Current().FindObject("HUDModal(0)/Dock/Staff")->IsActive()) << brawl;
    }
}

} // namespace
