#include "Location.h"

#include "Game/Controller/LocationScope.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/View/Units/UnitView.h"
#include "Game/View/Units/UnitsView.h"
#include "Game/View/Units/VisitingView.h"

#include "engine/scene/Animator.h"
#include "packages/persistence/Distributor.h"

#include <gmock/gmock.h>

using namespace Game;
using namespace Game::View;
using Engine::TimeSpan;
using testing::SizeIs;

namespace {

constexpr char Garden[] = R"(
  {"name": "Floor", "floor": [20, 20]},
  {"name": "Garden", "at": [5, 0, 0], "ModuleView": {"id": "VisitRoom", "rect": [-2, -2, 4, 4]}},
  {"name": "Boat", "at": [-5, 0, 0], "model": "boat", "Animator": {"controller": "Animators/Boat"},
   "VisitingView": {"animator": "Boat", "spawnDuration": 0.1, "visitorsCount": 3}})";

class Visits : public testing::Test {
protected:
    Visits() { Open(); }
    void Open() {
        location.reset();
        location.emplace(Garden, Engine::ProgramOptions{.saveFolder = saves.Path()});
        if (!location->View("VisitRoom").IsOwned()) {
            location->Module("VisitRoom").Upgrade();
            location->Module("VisitRoom").FinishUpgrade();
        }
    }
    Controller::ScheduleController& Clock() {
        return location->Find<Controller::LocationScope>()->Container().Get<Controller::ScheduleController>();
    }
    void Skip(int hour) {
        const TimeSpan left = TimeSpan(hour, 0, 0) - Clock().CurrentTime().Value().TimeOfDay();
        Clock().Skip(left > TimeSpan() ? left : left + TimeSpan(24, 0, 0));
    }
    std::vector<UnitView*> Visitors() {
        auto visitors = location->Find<UnitsView>()->UnitViews();
        std::erase_if(visitors, [](const UnitView* each) {
            return each->Unit().Info().unit != Data::UnitIds::TryGet("Visitor");
        });
        return visitors;
    }
    void Seconds(double seconds) { location->program.Loop().Run(seconds, 0.05); }
    // The player looks elsewhere until that hour.
    void ComeBack(int hour) {
        Engine::SceneObject& boat = location->Find<VisitingView>()->Object();
        Engine::SceneObject& next = boat.Copy();
        next.SetActive(false);
        boat.Destroy();
        Skip(hour);
        Seconds(1);
        next.SetActive(true);
        Seconds(1);
    }

    ContentFolder saves;
    std::optional<Location> location;
};

} // namespace

TEST_F(Visits, BeginAndEndWithTheirHours) {
    Skip(14);
    location->Wait([&] { return Visitors().size() == 3; });
    EXPECT_LT(Visitors().front()->Object().Position().x, 0) << "they come out of the boat";
    const Engine::Animator& boat = *location->Find<VisitingView>()->Object().Get<Engine::Animator>();
    Seconds(1);
    EXPECT_EQ(boat.Get("IsRequested"), 0);
    EXPECT_THAT(Visitors(), SizeIs(3));

    Skip(16);
    location->Wait([&] { return boat.Get("IsRequested") == 1; });
    Seconds(15);
    EXPECT_THAT(Visitors(), SizeIs(0));
    EXPECT_EQ(boat.Get("IsRequested"), 0);
}

TEST_F(Visits, EndThoughTheBoatIsStillThere) {
    Skip(14);
    location->Wait([&] { return Visitors().size() == 1; });
    Skip(16);
    Seconds(25);
    EXPECT_THAT(Visitors(), SizeIs(0));
}

TEST_F(Visits, GoOnForWhoComesBack) {
    Skip(14);
    location->Wait([&] { return Visitors().size() == 3; });
    location->Find<Controller::LocationScope>()->Container().Get<Korvane::Persistence::Distributor>().Save(true);
    Open();
    Seconds(10);
    EXPECT_THAT(Visitors(), SizeIs(3)) << "after a restart";
    EXPECT_GT(Visitors().front()->Object().Position().x, 0) << "they sit in the garden";

    location->Find<Controller::LocationScope>()->Container().Get<Controller::UnitsController>().Remove(
        Visitors().front()->Unit());
    ComeBack(15);
    EXPECT_THAT(Visitors(), SizeIs(3));
    ComeBack(20);
    EXPECT_THAT(Visitors(), SizeIs(0)) << "their hours have ended while nobody looked";
}
