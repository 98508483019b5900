// The festival in the real game, from the first word of it to the way home.
#include "GameTest.h"

#include "Game/Controller/ControllerScope.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Locations/LocationsController.h"
#include "Game/UI/Events/RealEventEndedModal.h"
#include "engine/canvas/Text.h"
#include "engine/device/Http.h"
#include "tests/tools/playtest/Windows.h"

using Engine::Scenes;
using Game::Controller::ControllerScope;
using Game::Controller::LocationsController;
using testing::StartsWith;

namespace {

const std::string Card = "HUDModal(0)/Goals/Events/Event";

struct FestivalTest : GameTest {
    using GameTest::GameTest;
    static std::string Place() {
        auto& logic = Scenes::Current().FindFirst<ControllerScope>()->Container();
        return logic.Get<LocationsController>().CurrentLocation().Value()->Id().Name();
    }
    static std::string CardSays() {
        return Scenes::Current().FindObject(Card + "/Timer")->Get<Engine::Text>()->PlainText();
    }
    static size_t Endings() { return Scenes::Current().FindAll<Game::UI::RealEventEndedModal>().size(); }
    void Travel() {
        playtest.Tap(Card);
        playtest.Seconds(8);
    }
};

TEST_F(FestivalTest, IsAnnouncedVisitedAndLeft) {
    playtest.Seconds(6);
    EXPECT_FALSE(Scenes::Current().FindObject(Card)) << "newcomers have enough to look at";
    Restart(49);
    Back();
    EXPECT_THAT(CardSays(), StartsWith("in 22h"));
    Travel();
    EXPECT_EQ(Place(), "City") << "it hasn't begun";
    Restart(24);
    Back(); // what the resort earned
    EXPECT_EQ(CardSays(), "2d 22h left");
    Travel();
    EXPECT_EQ(Place(), "Garden");
    Travel();
    EXPECT_EQ(Place(), "City");
    Restart(72);
    Back();
    playtest.Seconds(2);
    EXPECT_EQ(TextOf("RealEventEndedModal(1)/Panel/Prizes/Reward"), " 1") << "for the errand to look in";
}

TEST_F(FestivalTest, GoesOnThoughTheClockIsBehind) {
    Restart(73);
    Back();
    Travel();
    Restart(-48);
    playtest.Seconds(2);
    EXPECT_EQ(Endings(), 0u);
    EXPECT_EQ(Place(), "Garden");
    Travel();
    EXPECT_EQ(Place(), "City") << "its card still leads home";
    EXPECT_FALSE(Scenes::Current().FindObject(Card));
    Restart(48);
    Back();
    Travel();
    EXPECT_EQ(Place(), "Garden");
}

const ContentFolder& WithFulfilledGoals(const ContentFolder& content) {
    content.Write("Tables/quests.tsv",
                  "location\ttype\trelative\tentity\tentityArgs\tgoalArgs\tgoalValue\treward\trewardArgs\n"
                  "\t\t\t\t\t\t\t\t\n"
                  "City\tMain\tfalse\tLogin\t\t\t99\tHard\t1000\n"
                  "Garden\tMain\tfalse\tLogin\t\t\t1\tComplex\tHard=97;Skin=Firefly\n"
                  "Garden\tMain\tfalse\tLogin\t\t\t1\tComplex\tHard=10;Merge=5;Skin=Wreath\n");
    return content;
}

struct FestivalGoalsTest : FestivalTest {
    FestivalGoalsTest() : FestivalTest({&WithFulfilledGoals}) {}
};

TEST_F(FestivalGoalsTest, ArePaidOnceWheneverTheGameDies) {
    Restart(73);
    Back();
    Travel();
    const double gems = Gems();
    Restart(72);
    for (const double seconds : {1, 40, 40}) { // before and after it is saved
        playtest.Seconds(seconds);
        playtest.Kill();
        playtest.Seconds(8);
        EXPECT_EQ(Gems(), gems + 107) << seconds;
    }
}

struct Farewell {
    const char* place;
    double hoursAway;
};
struct FestivalEndTest : FestivalGoalsTest, testing::WithParamInterface<Farewell> {};

// Before the player's eyes, or while he is away; then nobody offers to triple what was earned there. Wherever he is, he
// gets what he hasn't collected.
TEST_P(FestivalEndTest, IsOneWindowThatPaysAndLeadsHome) {
    const auto [place, hoursAway] = GetParam();
    const bool isThere = place == std::string("Garden");
    playtest.Seconds(6);
    Restart(73);
    Back();
    Travel();
    ASSERT_EQ(Place(), "Garden");
    if (!isThere)
        Visit(place);
    const double gems = Gems();
    Restart(hoursAway);
    if (hoursAway < 71) {
        Back();
        EXPECT_EQ(Endings(), 0u);
        playtest.Seconds(30);
    } else if (!isThere) {
        EXPECT_EQ(Endings(), 0u) << "first comes what the resort has earned";
        Back();
    }
    EXPECT_EQ(Endings(), 1u);
    playtest.Seconds(2); // it counts up
    EXPECT_EQ(TextOf("RealEventEndedModal(1)/Panel/Prizes/Reward"), " 107   Firefly Hat    5   Midsummer Wreath");
    EXPECT_EQ(TextOf("RealEventEndedModal(1)/Panel/Home/Label"), isThere ? "Home we go" : "Collect");
    ExpectTextsInPlace("RealEventEndedModal(1)");
    Back();
    playtest.Seconds(8);
    EXPECT_EQ(Gems(), gems + 107);
    EXPECT_EQ(Amount("Merge"), 5) << "what one finds is worth something everywhere";
    EXPECT_EQ(Place(), isThere ? "City" : place);
    EXPECT_FALSE(Scenes::Current().FindObject(Card));
}
INSTANTIATE_TEST_SUITE_P(Everywhere, FestivalEndTest,
                         testing::Values(Farewell{"Garden", 70.985}, Farewell{"Garden", 72}, Farewell{"City", 70.985},
                                         Farewell{"City", 72}, Farewell{"Harbor", 72}));

TEST(FestivalClockTest, NobodyIsSentHomeBeforeTheTimeIsKnown) {
    ContentFolder player;
    { // before the festival
        Playtest playtest{{.saveFolder = player.Path()}};
        playtest.Seconds(6);
        playtest.Save();
    }
    Playtest playtest{{.saveFolder = player.Path(), .settings = R"({"timeServer": "local:/time"})"}};
    playtest.Seconds(6);
    auto& locations = Scenes::Current().FindFirst<ControllerScope>()->Container().Get<LocationsController>();
    Game::Data::LocationId& garden = *Game::Data::LocationIds::TryGet("Garden");
    locations.Own(garden);
    locations.TrySetLocation(garden);
    playtest.Seconds(6);
    EXPECT_FALSE(Scenes::Current().FindFirst<Game::UI::RealEventEndedModal>());
    Engine::Program::Part<Engine::Http>().Answer(
        "local:/time", {&locations, [] { return Engine::HttpResponse{.body = "1900000000"}; }});
    playtest.Seconds(6);
    EXPECT_TRUE(Scenes::Current().FindFirst<Game::UI::RealEventEndedModal>());
}

} // namespace
