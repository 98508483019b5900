#include "Location.h"

#include "Game/Controller/Modules/ModuleController.h"
#include "Game/View/Camera/CameraController.h"
#include "Game/View/Looks/BuildShow.h"
#include "engine/canvas/Pointers.h"
#include "engine/scene/ModelView.h"

#include <gmock/gmock.h>

using Engine::SceneObject;
using Engine::Vector2;
using Engine::Vector3;
using Game::View::BuildShow;
using Game::View::CameraController;
using testing::ElementsAre;

namespace {

// A room with a wall and a stool, on a spot with a sign.
struct BuildShowTest : testing::Test {
    BuildShowTest() { camera.SetPosition({1, 0, 2}); }

    static ContentFolder& WithTemplates(ContentFolder& content) {
        content.Write("Templates/Plot.json", R"({"name": "Plot", "SpotClearing": {"ground": ["Sand"]}, "kids": [
            {"name": "Sand", "model": "plot"}, {"name": "Sign", "model": "stool"},
            {"name": "Barrier", "model": "barrier"}]})");
        content.Write("Templates/Room.json", R"({"ModuleView": {"id": "Sector", "rect": [-2, -2, 4, 4]},
            "UpgradableModule": {"vacantView": "Plot"}, "ModuleLevelEffectView": {"onOwned": "BuildShow.Play"},
            "BuildShow": {"floor": "Level1/Floor", "walls": ["Level1/Wall"]}, "kids": [{"name": "Level1", "kids": [
                {"name": "Light", "model": {"light": 4}},
                {"name": "Floor", "model": "floor_plain"}, {"name": "Wall", "model": "wall_high"},
                {"name": "Stool", "model": "stool"}, {"name": "Stove", "model": "stove"}]}]})");
        return content;
    }
    void Run(double seconds) { location.program.Loop().Run(seconds); }
    bool IsLit(const char* part) const { return room.Find(part)->Get<Engine::ModelView>()->IsEnabled(); }
    // How high something of the room is drawn, as a share of its height.
    float Height(const char* part) const { return room.Find(part)->Get<Engine::ModelView>()->effect.y.Length(); }

    ContentFolder templates;
    Location location{R"({"use": "Room", "at": [4, 0, -3]})", {.contentFolders = {WithTemplates(templates).Path()}}};
    SceneObject& room = location.View("Sector").Object();
    CameraController& camera = *location.Find<CameraController>();
};

} // namespace

TEST_F(BuildShowTest, RaisesTheRoomPieceByPiece) {
    int stood = 0;
    room.Get<BuildShow>()->OnStood.AddListener(&room, [&] { stood++; });
    location.Module("Sector").Upgrade();
    Run(0.3);
    ASSERT_TRUE(room.Find("Plot")) << "nobody shall see the bare lawn";
    EXPECT_EQ(room.Find("Plot/Sand")->Get<Engine::ModelView>()->effect, Engine::Matrix());
    EXPECT_EQ(Height("Plot/Sign"), 0);
    EXPECT_EQ(Height("Level1/Wall"), 0);
    EXPECT_FALSE(IsLit("Plot/Barrier"));
    EXPECT_FALSE(IsLit("Level1/Light")) << "the light would lie on the sand";
    EXPECT_FALSE(IsLit("Level1/Stove")) << "nobody sees yet where the light comes from";
    Run(0.2);
    EXPECT_FALSE(room.Find("Plot"));
    EXPECT_GT(Height("Level1/Wall"), 0);
    EXPECT_EQ(Height("Level1/Stool"), 0);
    Run(0.9);
    EXPECT_EQ(stood, 0);
    Run(0.1);
    EXPECT_EQ(stood, 1);
    EXPECT_TRUE(IsLit("Level1/Light"));
    EXPECT_TRUE(IsLit("Level1/Stove"));
    for (const char* const part : {"Floor", "Wall", "Stool"})
        EXPECT_EQ(room.Find(std::string("Level1/") + part)->Get<Engine::ModelView>()->effect, Engine::Matrix()) << part;
    EXPECT_TRUE(camera.HasTarget(room));
    Run(4);
    EXPECT_THAT(Location::Seen(room), ElementsAre("Level1"));
    EXPECT_EQ(camera.Position(), Vector3(1, 0, 2));
}

TEST_F(BuildShowTest, LeavesTheCameraToWhoeverNeedsIt) {
    Engine::Pointers& pointers = Engine::Pointers::Current();
    SceneObject& ground = location->Object();
    location.Module("Sector").Upgrade();
    Run(5);
    const auto build = [&] {
        room.Get<BuildShow>()->Play();
        Run(0.2);
    };
    camera.SetTarget(&ground);
    build();
    EXPECT_FALSE(camera.HasTarget(room)) << "somebody shows something else";
    Run(3);
    EXPECT_TRUE(camera.HasTarget(ground));
    camera.SetFree(false);

    build();
    EXPECT_TRUE(camera.HasTarget(room));
    pointers.Down(0, {270, 900});
    Run(0.1);
    EXPECT_FALSE(camera.HasTarget(room)) << "the player looks elsewhere";
    pointers.Up(0, {270, 900});

    build();
    camera.SetTarget(&room); // a window on the new room
    Run(3);
    EXPECT_TRUE(camera.HasTarget(room));
    Run(3);

    room.Get<BuildShow>()->Expect(); // and the builder is called away
    Run(0.5);
    EXPECT_TRUE(camera.HasTarget(room));
    Run(1);
    EXPECT_FALSE(camera.HasTarget(room));
}
