// The windows that celebrate what is new.
#include "GameTest.h"

#include "Core/Modals/ModalsController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/View/Camera/CameraController.h"
#include "Game/View/Locations/LocationView.h"
#include "Game/View/Modules/ModuleView.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Interface.h"
#include "engine/device/Input.h"
#include "engine/runtime/FrameLoop.h"
#include "engine/scene/ModelView.h"
#include "tests/tools/playtest/Windows.h"

using Engine::SceneObject;
using Engine::Scenes;

namespace {

struct CelebrationsTest : GameTest {};

TEST_F(CelebrationsTest, ComeOneAfterTheOther) {
    const std::string room = "NewBuildingPopupModal(1)/Panel/", hud = "HUDModal(0)";
    const auto areSignsSeen = [] { // over heads, and where something can be bought
        const bool areSeen = Find("UIScope/People")->Get<Engine::Canvas>()->IsEnabled();
        EXPECT_EQ(Find("Place/Modules/Rooms/Room/Bed_1/Vacant/Plus")->Get<Engine::ModelView>()->IsEnabled(), areSeen);
        return areSeen;
    };
    for (const char* const module : {"Laundry", "EngineeringBureau", "Infirmary"})
        Raise(module);
    for (const char* const name : {"Cape Laundry", "Inventors' Loft", "Bandage Ward"}) {
        playtest.Seconds(0.5);
        EXPECT_EQ(TextOf(room + "Name"), name);
        EXPECT_FALSE(Find(hud)->IsActive());
        EXPECT_FALSE(areSignsSeen());
        Tap(room + "Close");
    }
    EXPECT_TRUE(Find(hud)->IsActive());
    EXPECT_TRUE(areSignsSeen());

    Tap(hud + "/Dock/Research");
    Tap("ResearchModal(1)/Panel/Cards/Group");
    Tap("ResearchAreaModal(2)/Panel/Cards/Area/Start");
    Restart(1);
    EXPECT_TRUE(Find("BankModal(1)")) << "what the resort earned comes first";
    playtest.Press(Engine::Key::Back);
    playtest.Seconds(3); // until it has arrived
    EXPECT_EQ(TextOf("NewAreaModal(1)/Panel/Name"), "Friendly Arena");
    Tap("NewAreaModal(1)/Panel/Move");
    playtest.Seconds(2);
    EXPECT_EQ(Windows().Stack().size(), 1);
    EXPECT_TRUE(Find(hud)->IsActive());
    EXPECT_EQ(Module("FightingArena").Level(), 1);
}

TEST_F(CelebrationsTest, GiveEverythingBackToWhoLeavesThemAtOnce) {
    const std::string dock = "HUDModal(0)/Dock/Research", cards = "ResearchModal(1)/Panel/Cards/";
    const auto back = [&](int times) {
        for (int i = 0; i < times; i++) {
            playtest.Press(Engine::Key::Back);
            playtest.Seconds(0.7);
        }
    };
    const auto canBeMoved = [&] {
        const auto* const camera = Scenes::Current().FindFirst<Game::View::CameraController>();
        const Engine::Vector3 before = camera->Position();
        playtest.DragAt({270, 500}, {0, -100});
        playtest.Seconds(1);
        return (camera->Position() - before).Length() > 0.5f;
    };
    Earn(2e6);
    for (const char* const module : {"EngineeringBureau", "Infirmary"}) {
        Raise(module);
        CloseCelebrations(playtest);
    }
    Tap(dock);
    Tap(cards + "Group");
    Tap("ResearchAreaModal(2)/Panel/Cards/Area/Start");
    Tap("ResearchAreaModal(2)/Panel/Cards/Area/Finish");
    back(2);
    playtest.Seconds(1);
    Tap("NewAreaModal(1)/Panel/Move");
    back(1);
    playtest.Seconds(2);
    EXPECT_TRUE(canBeMoved());

    Tap(dock);
    Tap(cards + "Group[1]");
    Tap("TalentsResearchModal(2)/Panel/Buy/Learn");
    Tap("TalentsResearchModal(2)/Panel/Buy/Finish");
    const Game::Data::ModuleDescriptor pillows("GadgetPillows");
    const auto* const gadget = Scenes::Current()
                                   .FindFirst<Game::View::LocationView>()
                                   ->TryGet(pillows)
                                   ->Object()
                                   .GetInChildren<Engine::ModelView>();
    EXPECT_EQ(gadget->effect.Direction({1, 1, 1}), Engine::Vector3()) << "it waits to be celebrated";
    back(3);
    playtest.Seconds(2);
    EXPECT_FALSE(Scenes::Current().FindFirst<Game::UI::NewModal>());
    EXPECT_EQ(gadget->effect, Engine::Matrix());
    EXPECT_TRUE(canBeMoved());
}

TEST_F(CelebrationsTest, LeaveTapsToTheButtonAndThePlaceAlone) {
    Raise("Laundry");
    playtest.Seconds(1);
    const auto* const camera = Scenes::Current().FindFirst<Game::View::CameraController>();
    const float size = camera->Size();
    playtest.Scroll("NewBuildingPopupModal(1)/Clear", 3);
    EXPECT_NEAR(camera->Size(), size, 0.01f);
    for (SceneObject* const piece : Find("NewBuildingPopupModal(1)/Panel/Confetti")->Children())
        EXPECT_NE(Engine::Interface::Current().At(piece->Get<Engine::Rectangle>()->ScreenBounds().Center()), piece);
}

TEST_F(CelebrationsTest, TellAfterwardsWhatANewRoomBrings) {
    Raise("Laundry");
    playtest.Seconds(4);
    EXPECT_FALSE(Find("UIScope/Sites/Gain")) << "there is no income to fly to";
    Tap("NewBuildingPopupModal(1)/Panel/Close");
    const auto orderOf = [](const char* path) { return Find(path)->GetInParents<Engine::Canvas>()->Order(); };
    EXPECT_GT(orderOf("UIScope/Sites/Gain"), orderOf("HUDModal(0)")) << "it flies over the goals";
    Engine::FrameLoop::Current().timeScale = 0; // a lesson begins
    playtest.Seconds(1.5);
    EXPECT_FALSE(Find("UIScope/Sites/Gain"));
}

TEST(CelebrationsWithoutTimeTest, ComeThoughTheTimeServerDoesNotAnswer) {
    ContentFolder player;
    Engine::ProgramOptions options{.saveFolder = player.Path()};
    {
        Playtest before(options);
        before.Seconds(6);
        options.startDate = Engine::FrameLoop::Current().Date() + 2 * Engine::TimeSpan::TicksPerHour;
    }
    options.settings = R"({"timeServer": "http://127.0.0.1:9/"})";
    Playtest playtest(options);
    playtest.Seconds(7);
    ASSERT_TRUE(Scenes::Current().FindObject("BankModal(1)"));
    playtest.Press(Engine::Key::Back); // what the resort earned has to wait
    playtest.Seconds(1);
    const Game::Data::ModuleDescriptor laundry("Laundry");
    auto& module = Scenes::Current().FindFirst<Game::View::LocationView>()->TryGet(laundry)->Module();
    module.Upgrade();
    module.FinishUpgrade();
    playtest.Seconds(1);
    EXPECT_TRUE(Scenes::Current().FindObject("NewBuildingPopupModal(1)"));
}

} // namespace
