// The festival in the real game, from the first word of it to the way home.
#include "GameTest.h"

#include "Game/Controller/ControllerScope.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Locations/LocationsController.h"
#include "Game/UI/Events/RealEventEndedModal.h"
#include "engine/canvas/Text.h"
#include "engine/device/Http.h"

using Engine::Scenes;
using Game::Controller::ControllerScope;
using Game::Controller::LocationsController;
using testing::StartsWith;

namespace {

const std::string Card = "HUDModal(0)/Goals/Events/Event";

struct FestivalTest : GameTest {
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
}

class FestivalEndTest : public FestivalTest, public testing::WithParamInterface<double> {};

// Before the player's eyes, or while he is away; then nobody offers to triple what was earned there.
TEST_P(FestivalEndTest, IsOneWindowThatLeadsHome) {
    playtest.Seconds(6);
    Restart(73);
    Back();
    Travel();
    ASSERT_EQ(Place(), "Garden");
    Restart(GetParam());
    if (GetParam() < 71) {
        Back();
        EXPECT_EQ(Endings(), 0u);
        playtest.Seconds(30);
    }
    EXPECT_EQ(Endings(), 1u);
    Back();
    playtest.Seconds(8);
    EXPECT_EQ(Place(), "City");
    EXPECT_FALSE(Scenes::Current().FindObject(Card));
}
INSTANTIATE_TEST_SUITE_P(HoursAway, FestivalEndTest, testing::Values(70.985, 72.0));

TEST(FestivalClockTest, NobodyIsSentHomeBeforeTheTimeIsKnown) {
    ContentFolder player;
    Playtest playtest{{.saveFolder = player.Path(), .settings = R"({"timeServer": "local:/time"})"}};
    playtest.Seconds(6);
    auto& locations = Scenes::Current().FindFirst<ControllerScope>()->Container().Get<LocationsController>();
    Game::Data::LocationId& garden = *Game::Data::LocationIds::TryGet("Garden");
    locations.Own(garden);
    locations.TrySetLocation(garden);
    playtest.Seconds(6);
    EXPECT_FALSE(Scenes::Current().FindFirst<Game::UI::RealEventEndedModal>());
    Engine::Program::Part<Engine::Http>().Answer(
        "local:/time", {&locations, [] { return Engine::HttpResponse{.body = "1700000000"}; }});
    playtest.Seconds(6);
    EXPECT_TRUE(Scenes::Current().FindFirst<Game::UI::RealEventEndedModal>());
}

} // namespace
