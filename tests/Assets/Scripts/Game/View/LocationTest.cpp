#include "Location.h"

#include "Game/Controller/LocationScope.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Research/ResearchController.h"
#include "Game/Data/Locations/LocationPlan.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/Data/Modules/ModulesInfo.h"
#include "Game/View/Camera/CameraController.h"
#include "Game/View/Items/InteractableCart.h"
#include "Game/View/Looks/ModuleVacantView.h"
#include "Game/View/Modules/UpgradableModule.h"
#include "engine/canvas/Pointers.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/Collider.h"
#include "engine/scene/ModelView.h"

#include <gmock/gmock.h>

#include <set>

using namespace Game::View;
namespace Data = Game::Data;
using Engine::SceneObject;
using Game::Controller::ResearchController;
using testing::ElementsAre;

namespace {

// Two rooms: the first one is there from the start, the second one costs money.
constexpr char Rooms[] = R"(
  {"name": "First", "ModuleView": {"id": "Rooms", "rect": [-4, -2, 8, 4]}, "kids": [
    {"name": "A", "at": [-2, 0, 0], "ModuleView": {"id": "Room", "rect": [-2, -2, 4, 4]},
     "UpgradableModule": {"vacantView": "Vacant"},
     "kids": [
       {"name": "Level1"},
       {"name": "Level2", "ModuleLevelView": {"level": 2}, "ScaleTween": {}, "model": "stool"},
       {"name": "Bed", "ModuleView": {"id": "Bed"}, "kids": [{"name": "Blanket"}]}]},
    {"name": "B", "at": [2, 0, 0], "ModuleView": {"id": "Room", "rect": [-2, -2, 4, 4]},
     "UpgradableModule": {"vacantView": "Vacant"}, "kids": [
       {"name": "Floor", "kids": [{"name": "Bed", "ModuleView": {"id": "Bed"}}]}]}]})";

} // namespace

// The plan, from which the logic's tests and the content check take the modules, says what the scene makes of its file.
TEST(LocationView, HasTheModulesOfItsPlan) {
    const Location city;
    const auto& logic = city->Location();
    const auto plan =
        Data::ReadLocationPlan(logic.Id(), *Engine::Assets::Load<Data::LocationsInfo>("Infos/LocationsInfo"),
                               *Engine::Assets::Load<Data::ModulesInfo>("Infos/ModulesInfo"));
    EXPECT_EQ(plan.size(), city->ModuleViews().size());
    for (const Data::PlannedModule& planned : plan) {
        const auto* const module = logic.TryGet(planned.descriptor);
        ASSERT_TRUE(module) << planned.descriptor.ToString();
        EXPECT_EQ(module->Parent()->Descriptor(), planned.parent);
        std::set<const Data::ParamId*> params(planned.params.begin(), planned.params.end()), made;
        params.insert(Data::ParamIds::Level());
        for (const auto& [id, param] : module->Params())
            made.insert(id);
        EXPECT_EQ(made, params) << planned.descriptor.ToString();
    }
}

TEST(LocationView, JoinsWhatIsSeenWithTheLogic) {
    Location location(Rooms);
    EXPECT_TRUE(location->Location().IsActive());
    EXPECT_TRUE(location->Location().IsRegistrationFinished());

    const ModuleView &first = location.View("Room"), &second = location.View("Room", 1);
    EXPECT_EQ(second.Object().name, "Room_1");
    EXPECT_THAT(location.View("Rooms").Submodules(), ElementsAre(&first, &second));
    EXPECT_EQ(location.Module("Bed", 1).Parent(), &second.Module());
    EXPECT_EQ(location->TryGet({second.Id(), 2}), nullptr);
    EXPECT_EQ(location->TryGet({second.Id(), -1}), nullptr);

    EXPECT_THAT(Location::Seen(first.Object()), ElementsAre("Level1", "Bed"));
    EXPECT_THAT(Location::Seen(second.Object()), ElementsAre("Vacant"));
    second.Module().Upgrade();
    location.Step();
    EXPECT_THAT(Location::Seen(second.Object()), ElementsAre("Floor"));
}

TEST(LocationView, CountsTheCartOfAModuleToWhatModulesOffer) {
    constexpr char Cart[] = R"("CartView": {"id": "ClothCart"}, "InteractableCart": {"activities": [{"place": ""}]}})";
    const Location location(R"({"name": "Basket", )" + std::string(Cart) +
                            R"(, {"name": "Chest", "ModuleView": {"id": "Room"}, )" + Cart);
    ASSERT_EQ(location->GetInteractableCarts().size(), 1u);
    EXPECT_EQ(location->GetInteractableCarts()[0]->Object().name, "Basket");
    EXPECT_EQ(location->GetInteractableModulesCount<InteractableCart>(), 1);
}

TEST(LocationView, VisitsTheNearestModulesOfEachKind) {
    Location location(Rooms);
    std::vector<std::string> visited;
    location->VisitNearest(location.View("Room"), [&](const ModuleView& view, int distance) {
        visited.push_back(view.Object().name + " " + std::to_string(distance));
        return true;
    });
    EXPECT_THAT(visited, ElementsAre("Room 0", "Bed 1", "Rooms 2"));
}

TEST(UpgradableModule, WaitsForTheResearchOfItsLocation) {
    Location location(R"({"name": "A", "ModuleView": {"id": "FightingArena"},
        "UpgradableModule": {"vacantView": "Vacant", "preVacantView": "Modules/Spots/Waiting"}})");
    const ModuleView& arena = location.View("FightingArena");
    EXPECT_THAT(Location::Seen(arena.Object()), ElementsAre("Waiting"));
    EXPECT_FALSE(arena.Object().Get<Engine::Collider>());
    auto& research = location.Find<Game::Controller::LocationScope>()->Container().Get<ResearchController>();
    for (const std::string id : {"Pillows", "FightingArena"}) {
        EXPECT_THAT(Location::Seen(arena.Object()), ElementsAre("Waiting"));
        research.StartResearch(*research.TryGetResearchInfo(id), Engine::TimeSpan::FromSeconds(1));
        location.Wait([&] { return research.GetLevel(id) == 1; });
        location.Step();
    }
    EXPECT_TRUE(arena.IsOwned());
    location.program.Loop().Run(0.5); // the trees duck away
    EXPECT_THAT(Location::Seen(arena.Object()), testing::IsEmpty());
}

TEST(ModuleView, ShowsWhatItWouldBeWhileItIsHighlighted) {
    Location location(Rooms);
    ModuleView& room = location.View("Room", 1);
    SceneObject& sign = room.Object().AddChild("Sign");
    sign.Add<ModuleVacantView>();
    room.SetHighlighted(true);
    EXPECT_TRUE(room.Object().Find("Floor")->IsActive());
    EXPECT_FALSE(sign.IsActive());
    room.SetHighlighted(false);
    EXPECT_FALSE(room.Object().Find("Floor")->IsActive());
    EXPECT_TRUE(sign.IsActive());
}

TEST(ModuleView, LetsALevelAppear) {
    Location location(Rooms);
    ModuleView& room = location.View("Room");
    const SceneObject& level2 = *room.Object().Find("Level2");
    const auto& stool = *level2.Get<Engine::ModelView>();
    const float size = stool.GetBounds().extents.y;
    int ends = 0;
    const Engine::Callback<void()> onEnd(&room, [&] { ends++; });

    room.HideLevelView(2);
    EXPECT_EQ(stool.GetBounds().extents.y, 0);
    room.ShowEffect(4, onEnd);
    room.ShowEffect(2, onEnd);
    EXPECT_TRUE(level2.IsActive());
    location.program.Loop().Run(0.1);
    EXPECT_LT(stool.GetBounds().extents.y, size);
    location.program.Loop().Run(1);
    EXPECT_EQ(stool.GetBounds().extents.y, size);
    room.ShowEffect(2);
    location.program.Loop().Run(1);
    EXPECT_EQ(ends, 1);
}

// Whoever walks by sees a new room grow, and its walls are where they will be.
TEST(ModuleView, HasWallsFromTheMomentItIsBuilt) {
    for (const bool isPreviewed : {false, true}) {
        Location location(R"({"name": "Ground", "floor": [20, 20], "kids": [{"ModuleView": {"id": "Rooms"}, "kids": [
            {"ModuleView": {"id": "Room"}}, {"name": "New", "at": [0, 0, 4], "ModuleView": {"id": "Room"},
             "ModuleLevelEffectView": {"onOwned": "Ground//New: ModuleView.PlayEffect"}, "kids": [
               {"at": [0, 0, -2], "ScaleTween": {}, "kids": [{"model": "bench", "obstacle": [8, 0.2]}]}]}]}]})");
        const Engine::Vector3 before{2, 0, 0}, behind{2, 0, 4};
        const auto isInTheWay = [&] { return bool(Engine::Navigation::Current().Mesh().Obstacle(before, behind)); };
        ModuleView& room = location.View("Room", 1);
        location->Object().AddChild("Walker").Add<Engine::NavAgent>().Go(behind);

        room.SetHighlighted(isPreviewed);
        location.Step();
        EXPECT_EQ(bool(room.Object().GetInChildren<Engine::ModelView>()), isPreviewed);
        EXPECT_FALSE(isInTheWay());
        room.Module().Upgrade();
        location.program.Loop().Run(0.15);
        EXPECT_TRUE(isInTheWay());
        room.SetHighlighted(false);
        location.program.Loop().Run(1);
        EXPECT_TRUE(isInTheWay());
    }
}

// A finger finds the module on the screen, and the ground beside it.
TEST(ModuleView, TellsTheScreensOfTaps) {
    Location location(Rooms);
    std::vector<std::string> intents;
    const auto note = [&](const char* what) {
        return [&intents, what](ModuleView* view) { intents.push_back(what + view->Object().name); };
    };
    location->OnBuildIntent.AddListener(&*location, note("build "));
    location->OnUpgradeIntent.AddListener(&*location, [&](ModuleView* view, Game::Data::ModuleId*, int) {
        intents.push_back("upgrade " + view->Object().name);
    });
    auto& camera = *location.Find<CameraController>();
    auto& pointers = Engine::Pointers::Current();
    const auto tap = [&](const ModuleView& view) {
        const Engine::Vector2 pixel = camera.View().ToScreen(view.Object().Position());
        pointers.Down(0, pixel);
        pointers.Up(0, pixel);
    };
    tap(location.View("Room"));
    tap(location.View("Room", 1));
    EXPECT_THAT(intents, ElementsAre("upgrade Room", "build Room_1"));

    // A drag that ends on the module moves the ground and nothing else.
    const Engine::Vector2 from = camera.View().ToScreen({-2, 0, 0});
    const Engine::Vector3 before = camera.View().ToWorld(from);
    pointers.Down(0, from);
    pointers.Move(0, from + Engine::Vector2{50, 20});
    location.Step();
    const Engine::Vector3 after = camera.View().ToWorld(from + Engine::Vector2{50, 20});
    EXPECT_NEAR((after - before).Length(), 0, 1e-4);
    pointers.Up(0, from + Engine::Vector2{50, 20});
    EXPECT_EQ(intents.size(), 2);
}
