// What units get from the modules where they live, that serve them and in whose areas they stand.
#include "Actor.h"
#include "Game/Controller/LocationScope.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Params/ParamInfo.h"
#include "Game/View/Modules/UsableModule.h"
#include "Game/View/Units/UnitView.h"
#include "Game/View/Units/UnitsView.h"
#include "Location.h"

#include <gmock/gmock.h>

using namespace Game;
using namespace Game::View;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Homes, a bath for two whose usage takes half an hour, and a stove that warms whoever stands beside it.
constexpr char House[] = R"(
  {"name": "Floor", "floor": [20, 20]},
  {"name": "Room", "ModuleView": {"id": "Room"}, "ParamsContainer": {"params": ["Rest"]}, "kids": [
    {"name": "Bed", "ModuleView": {"id": "Bed"}, "ParamsContainer": {"params": ["Rest"]}}]},
  {"name": "Tub", "at": [3, 0, 0], "ModuleView": {"id": "Bathroom"},
   "ParamsContainer": {"params": ["UsageDuration", "Hygiene"]}, "UsableModule": {
     "mode": "Solo", "usageDurationParam": "UsageDuration", "activities": [{"place": "Tub"}, {"place": "Tub"}]}},
  {"name": "Stove", "at": [-3, 0, 0], "ModuleView": {"id": "Kitchen"}, "ParamsContainer": {"params": ["Health"]},
   "ModuleArea": {}, "Collider": {"kind": "Trigger", "size": [2, 2, 2]}})";

struct UnitParamEffects : testing::Test {
    UnitParamEffects() {
        location.Module("Bathroom").Upgrade();
        Set(location.Module("Bathroom"), "UsageDuration", 1800);
        Set(location.Module("Bathroom"), "Hygiene", 6);
        Set(location.Module("Kitchen"), "Health", 5);
        units.Add(Data::UnitIds::TryGet("Guest"), true);
        unit = units.All().back();
        view = location.Find<UnitsView>()->TryGet(*unit);
        view->TrySpawn(Engine::Vector3());
        location.Step();
    }
    static void Set(const Controller::ModuleController& module, const char* param, double value) {
        module.TryGetParam(Data::ParamIds::TryGet(param))->Set(value);
    }
    // What the unit gets in each game hour.
    std::vector<std::string> Gains() const {
        std::vector<std::string> gains;
        for (const Controller::IParam* const each : unit->Generators())
            if (*each != 0)
                gains.push_back(each->Info()->id->Name() + " " + std::to_string(int(*each)));
        return gains;
    }
    void Place(float x) {
        view->Object().SetPosition({x, 0, 0});
        location.Step(0.02);
    }

    Location location{House};
    Controller::UnitsController& units =
        location.Find<Controller::LocationScope>()->Container().Get<Controller::UnitsController>();
    UnitView* view = nullptr;
    Controller::UnitController* unit = nullptr;
};

} // namespace

TEST_F(UnitParamEffects, ComeFromTheHomeAsLongAsTheUnitIsToBeSeen) {
    const auto& rest = *unit->TryGetParam(Data::ParamIds::TryGet("Rest"));
    const auto& home = view->HomeModule()->Module();
    const double own = rest - *home.TryGetParam(Data::ParamIds::TryGet("Rest"));
    Set(home, "Rest", 2);
    Set(home, "Rest", 5);
    EXPECT_NEAR(rest, own + 5, 0.01);
    view->Disappear();
    location.Step();
    EXPECT_NEAR(rest, own, 0.01);
    Set(home, "Rest", 9);
    EXPECT_NEAR(rest, own, 0.01);
}

TEST_F(UnitParamEffects, ComeFromTheModuleThatServesTheUnit) {
    auto& tub = *location.Find<UsableModule>();
    const Actor other(location->Object().AddChild("Other"));
    const auto neighbour = tub.TryStartAction(const_cast<Actor&>(other), Picking::Fast);
    neighbour->isActive.Set(true);

    view->TryUse(tub);
    EXPECT_THAT(Gains(), IsEmpty());
    location.Wait([&] { return bool(view->ActionValue()->isActive); });
    location.Step(0.02);
    EXPECT_THAT(Gains(), ElementsAre("Hygiene 12"));
    // He leaves, and his neighbour stays.
    view->Cancel();
    EXPECT_THAT(Gains(), IsEmpty());

    view->TryUse(tub);
    location.Wait([&] { return bool(view->ActionValue()->isActive); });
    location.Step(0.02);
    view->Disappear();
    location.Step();
    EXPECT_THAT(Gains(), IsEmpty());
}

TEST_F(UnitParamEffects, ComeFromTheAreasInWhichTheUnitStands) {
    Place(-3);
    EXPECT_THAT(Gains(), ElementsAre("Health 5"));
    Place(5);
    EXPECT_THAT(Gains(), IsEmpty());
    Place(-3);
    view->Disappear();
    location.Step(0.02);
    EXPECT_THAT(Gains(), IsEmpty());
}
