// Steward Pip shows a newcomer around, and nobody gets stuck in his lessons.
#include "tools/playtest/Playtest.h"

#include "Core/Modals/CanvasModal.h"
#include "Core/Trade/TradeButton.h"
#include "Core/Trade/TradeSlot.h"
#include "Game/Controller/Battles/BattlesController.h"
#include "Game/Controller/ControllerScope.h"
#include "Game/Controller/LocationScope.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Locations/LocationsController.h"
#include "Game/Controller/Merge/MergablesManager.h"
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
#include "Game/UI/Events/RealEventEndedModal.h"
#include "Game/UI/HUD/HUDModal.h"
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
#include "engine/canvas/Interface.h"
#include "engine/canvas/Rectangle.h"
#include "engine/canvas/Selectable.h"
#include "engine/device/Screen.h"
#include "engine/scene/Scene.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

#include <cstdlib>
#include <random>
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
    static Engine::Scope& Here() { return Scenes::Current().FindFirst<Controller::LocationScope>()->Container(); }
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

    explicit LessonsTest(int seed = 1)
        : playtest({.saveFolder = player.Path(), .settings = R"({"lessons": true})", .seed = uint32_t(seed)}) {}

    ContentFolder player;
    Playtest playtest;
};

TEST_F(LessonsTest, LeadTheObedientPlayerThroughTheFirstMinutes) {
    playtest.Seconds(5);
    const double gems = Gems();
    ObeyFor(180);
    EXPECT_THAT(Finished(), ElementsAre("registration", "build", "upgrade", "hire", "quest"));
    ObeyFor(450, 7);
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
    for (const char* const lesson : {"research", "decorations", "royalMuster", "merge"}) {
        ReturnForOnly({lesson});
        auto& locations = Logic().Get<Controller::LocationsController>();
        Data::LocationId& harbor = *Data::LocationIds::TryGet("Harbor");
        if (!locations.IsOwned(harbor))
            locations.Own(harbor);
        locations.TrySetLocation(harbor);
        playtest.Seconds(6);
        EXPECT_TRUE(Scenes::Current().FindObject("HUDModal(0)/Dock/Staff")->IsActive()) << lesson;
        BuildEverything(); // a Tea Garden, too, but its button is in town
        playtest.Seconds(1);
        EXPECT_EQ(playtest.Lesson()["running"].Items().size(), 0u) << lesson;
        locations.TrySetLocation(*Data::LocationIds::TryGet("City"));
        playtest.Seconds(6);
    }
}

TEST_F(LessonsTest, LetNoNewIdeaBeCelebratedInTheMiddle) {
    playtest.Seconds(5);
    BuildEverything();
    auto& research = Here().Get<Controller::ResearchController>();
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
    EXPECT_EQ(playtest.Lesson()["running"].Items().size(), 0u) << "the player has a minute to himself";
    playtest.Seconds(60);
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
    Here().Get<Controller::ScheduleController>().Skip(Engine::TimeSpan::FromHours(11.5)); // he comes at eight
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
        playtest.Frames(1);
        Obey();
    }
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
    Engine::Scope& city = Here();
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

TEST_F(LessonsTest, TakeTheNextHeroWhenOneGoesHomeWhilePipSpeaksAboutHim) {
    playtest.Seconds(5);
    BuildEverything();
    Here().Get<Controller::UnitsController>().Add(Data::UnitIds::TryGet("Guest"), true);
    ReturnForOnly({"profile"});
    while (!Scenes::Current().FindFirst<TutorialSpeechModal>()) {
        playtest.Seconds(1);
        Obey();
    }
    auto& units = Here().Get<Controller::UnitsController>();
    units.Add(Data::UnitIds::TryGet("Guest"), true);
    units.Remove(*units.Get(Data::UnitsGroups::TryGet("Guests")).front());
    ObeyFor(60, Scenarios::All().size());
    EXPECT_THAT(Finished(), testing::Contains("profile"));
}

// Their film waits until Pip has finished.
TEST_F(LessonsTest, HeroesWhoWinABrawlDoNotInterruptPip) {
    playtest.Seconds(5);
    BuildEverything();
    ReturnForOnly({"decorations", "battle_win_guests"});
    while (!Scenes::Current().FindFirst<TutorialSpeechModal>()) {
        playtest.Seconds(1);
        Obey();
    }
    auto& units = Here().Get<Controller::UnitsController>();
    for (Controller::UnitController* const guard : units.Get(Data::UnitsGroups::TryGet("Guards")))
        units.Remove(*guard);
    units.Add(Data::UnitIds::TryGet("Guest"), true);
    Here().Get<Controller::BattlesController>().StartNecessityBattle(*Data::UnitsGroups::TryGet("Guests"));
    playtest.Seconds(2);
    EXPECT_EQ(playtest.Lesson()["running"].Dump(), R"(["decorations"])");
    EXPECT_TRUE(Scenes::Current().FindFirst<TutorialSpeechModal>());
    EXPECT_FALSE(Scenes::Current().FindFirst<UI::BattleOutcomeModal>());
    while (!Scenes::Current().FindFirst<CutsceneModal>()) {
        playtest.Seconds(1);
        Obey();
    }
    EXPECT_THAT(Finished(), testing::Contains("decorations"));
}

TEST_F(LessonsTest, TheSecondCookStaysFreeWhileTheDayGoesOn) {
    playtest.Seconds(5);
    const std::string cook = "UnitsStaffModal(1)/Panel/List/Rows/Chef/Hire";
    ObeyUntilPointedAt(cook);
    Here().Get<Controller::ScheduleController>().Skip(Engine::TimeSpan::FromHours(6));
    playtest.Seconds(1);
    EXPECT_THAT(playtest.Show(cook).Dump(), testing::HasSubstr("Free"));
}

TEST_F(LessonsTest, NobodyGetsASecondLevelOfTheFreeTalent) {
    playtest.Seconds(5);
    BuildEverything();
    Here().Get<Controller::ResearchController>().StartResearch(
        *Here().Get<Controller::ResearchController>().TryGetResearchInfo("Pillows"), Engine::TimeSpan());
    playtest.Seconds(1);
    const size_t all = ReturnForOnly({"research"});
    ObeyFor(90, all);
    EXPECT_EQ(Finished().size(), all);
    EXPECT_EQ(Here().Get<Controller::ResearchController>().GetLevel("Pillows"), 1);
}

TEST_F(LessonsTest, LeaveTheBoxOpenWhenNoTwoThingsFit) {
    playtest.Seconds(5);
    BuildEverything();
    const size_t all = ReturnForOnly({"merge"});
    auto& things = Logic().Get<Controller::MergablesManager>();
    while (things.Count() > 0)
        things.Remove(*things.All().front());
    for (int second = 0; second < 20 && Finished().size() < all; second++) {
        playtest.Seconds(1);
        if (!Scenes::Current().FindFirst<UI::MergeModal>() && !Scenes::Current().FindFirst<UI::BankModal>())
            playtest.Tap("HUDModal(0)/Goals/LostFound");
        else
            Obey();
    }
    EXPECT_EQ(Finished().size(), all);
    playtest.Seconds(1);
    const auto* const box = Scenes::Current().FindFirst<UI::MergeModal>();
    ASSERT_TRUE(box);
    playtest.Tap(box->SpawnButton()->Object().Path());
    EXPECT_EQ(things.Count(), 2);
    playtest.Tap(box->Object().Path() + "/Panel/Close");
    playtest.Seconds(1);
    EXPECT_FALSE(Scenes::Current().FindFirst<UI::MergeModal>());
}

// Does whatever comes to his mind, in all places and between all lessons. GAMES sets how many of him there are.
struct LessonsWithAnybody : LessonsTest, testing::WithParamInterface<int> {
    LessonsWithAnybody() : LessonsTest(GetParam()) {}

    int UpTo(size_t count) { return std::uniform_int_distribution<int>(0, int(count) - 1)(random); }

    void TapAnywhere() {
        const auto buttons = Scenes::Current().FindAll<Engine::Selectable>();
        const auto* const area = UpTo(2) && !buttons.empty()
                                     ? buttons[size_t(UpTo(buttons.size()))]->Object().Get<Engine::Rectangle>()
                                     : nullptr;
        const float pixels = Engine::Interface::Current().PixelsPerUnit();
        playtest.TapAt(area ? area->ScreenBounds().Center() * (1 / pixels)
                            : Engine::Vector2{float(UpTo(540)), float(UpTo(960))});
    }
    void BuildSomething() {
        std::vector<Controller::ModuleController*> plots;
        for (Controller::ModuleController* const module : City().Modules())
            if (!module->IsOwned())
                plots.push_back(module);
        if (plots.empty())
            return;
        Controller::ModuleController& chosen = *plots[size_t(UpTo(plots.size()))];
        chosen.Upgrade();
        chosen.FinishUpgrade();
    }
    void Travel() {
        auto& locations = Logic().Get<Controller::LocationsController>();
        Data::LocationId& goal = *Data::LocationIds::TryGet(std::array{"City", "Harbor", "Garden"}[size_t(UpTo(3))]);
        if (!locations.IsOwned(goal))
            locations.Own(goal);
        locations.TrySetLocation(goal);
        playtest.Seconds(6);
    }
    void BeginBrawl() {
        Here().Get<Controller::BattlesController>().StartNecessityBattle(*Data::UnitsGroups::TryGet("Guests"));
    }

    // What he is asked for costs nothing, and he may find it covered for a moment. Without a lesson he closes windows.
    void ObeyOrClose() {
        Engine::Json lesson = playtest.Lesson();
        const double before = Gems();
        try {
            if (lesson.Find("pointsAt") && lesson["pointsAt"].AsText().starts_with("MergeModal"))
                playtest.Press(Engine::Key::Back); // he has no patience for that
            else if (lesson.Find("says") || lesson.Find("pointsAt"))
                Obey();
            else if (const auto* const eventIsOver = Scenes::Current().FindFirst<UI::RealEventEndedModal>())
                playtest.Tap(eventIsOver->Object().Path() + "/Panel/Home");
            else if (Scenes::Current().FindFirst<UI::BattleOutcomeModal>() || (!IsAnyRunning() && !IsFree()))
                playtest.Press(Engine::Key::Back);
        } catch (const std::logic_error& covered) {
            lastTrouble = covered.what();
            playtest.Press(Engine::Key::Back);
        }
        EXPECT_GE(Gems(), before);
    }
    void DoAnything() {
        const int choice = UpTo(100);
        if (choice < 40)
            ObeyOrClose();
        else if (choice < 75)
            TapAnywhere();
        else if (choice < 80)
            playtest.Press(Engine::Key::Back);
        else if (choice < 84)
            BuildSomething();
        else if (choice < 86)
            BeginBrawl();
        else if (choice < 88)
            Travel();
        else if (choice < 90) {
            playtest.Restart(UpTo(2) ? 8 : 0);
            playtest.Seconds(6);
        } else
            playtest.Seconds(UpTo(20));
        playtest.Frames(UpTo(60));
    }
    // A brawl keeps nobody from anything.
    static bool IsAnyRunning() {
        return std::ranges::any_of(Scenarios::All(), [](const Scenario* lesson) {
            return lesson->IsRunning() && lesson->ScenarioName() != "battle_during";
        });
    }
    static bool IsFree() {
        const auto windows = Scenes::Current().FindAll<Core::CanvasModal>();
        return !IsAnyRunning() && windows.size() == 1 && windows.front()->Object().Get<UI::HUDModal>();
    }

    std::mt19937 random{unsigned(GetParam())};
    std::string lastTrouble;
};

TEST_P(LessonsWithAnybody, NeverKeepHimFromPlaying) {
    playtest.Seconds(5);
    if (GetParam() % 4) // the others begin with the first lessons
        ObeyFor(180);
    for (int round = 0; round < 3; round++) {
        for (int i = 0; i < 60; i++)
            DoAnything();
        lastTrouble.clear();
        int freeSeconds = 0;
        for (int second = 0; second < 300 && freeSeconds < 3; second++) {
            playtest.Seconds(1);
            freeSeconds = IsFree() ? freeSeconds + 1 : 0;
            ObeyOrClose();
            if (second % 20 == 19)
                TapAnywhere(); // some questions want an answer
        }
        std::string windows;
        for (const auto* const window : Scenes::Current().FindAll<Core::CanvasModal>(true))
            windows += window->Object().Path() + (window->Object().IsActive() ? " " : " (off) ");
        ASSERT_EQ(freeSeconds, 3) << playtest.Lesson().Dump() << windows << lastTrouble;
        EXPECT_EQ(Engine::FrameLoop::Current().timeScale, 1);
        EXPECT_FALSE(Scenes::Current().FindFirst<Finger>());
        const auto* const staff = Scenes::Current().FindObject("HUDModal(0)/Dock/Staff");
        ASSERT_TRUE(staff && staff->IsActive() && staff->LocalScale().x == 1);
        EXPECT_TRUE(staff->Get<Engine::Selectable>()->IsInteractable());
        EXPECT_THAT(Finished(), testing::SizeIs(std::set(Finished().begin(), Finished().end()).size()));
    }
}

INSTANTIATE_TEST_SUITE_P(, LessonsWithAnybody,
                         testing::Range(0, std::getenv("GAMES") ? std::atoi(std::getenv("GAMES")) : 3));

} // namespace
