// The nodes of the units' graphs that have a memory.
#include "Game/View/VisualScripting/GetUseModule.h"
#include "Game/View/VisualScripting/Shuffler.h"

#include "Game/Controller/LocationScope.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/View/Modules/UsableModule.h"
#include "Game/View/Units/UnitView.h"
#include "Game/View/Units/UnitsView.h"
#include "tests/Assets/Scripts/Game/View/Location.h"

#include <gmock/gmock.h>

using namespace Game;
using namespace Game::View;
using Data::ModuleId;
using Data::ModuleIds;

namespace {

constexpr char House[] = R"(
  {"name": "Floor", "floor": [20, 20]}, {"name": "Home", "ModuleView": {"id": "Room"}},
  {"name": "Tub", "ModuleView": {"id": "Bathroom"}, "UsableModule": {"mode": "Solo", "activities": [{"place": ""}]}},
  {"name": "Bed", "ModuleView": {"id": "Bed"},
   "UsableModule": {"mode": "Solo", "activities": [{"place": ""}, {"place": ""}]}})";

} // namespace

TEST(GetUseModule, BeginsWithWhatWorkedLast) {
    const Location location(House);
    ModuleId *const bath = ModuleIds::TryGet("Bathroom"), *const bed = ModuleIds::TryGet("Bed");
    for (const ModuleId* const kind : {bath, bed})
        if (ModuleView& view = *location->Get(kind).front(); !view.IsOwned())
            view.Module().Upgrade();
    const auto come = [&]() -> UnitView& {
        auto& units = location.Find<Controller::LocationScope>()->Container().Get<Controller::UnitsController>();
        units.Add(Data::UnitIds::TryGet("Guest"), true);
        UnitView& unit = *location.Find<UnitsView>()->UnitViews().back();
        unit.TrySpawn(Engine::Vector3());
        return unit;
    };
    Korvane::FSM::GetUseModule node;
    const auto use = [&](UnitView* unit, const std::vector<ModuleId*>& kinds) -> const ModuleId* {
        return node.TryUseModule(kinds, unit, MoveSpeed::Walk, false) ? unit->CurrentUsable()->Entity().Id() : nullptr;
    };
    UnitView& bather = come();
    EXPECT_EQ(use(nullptr, {bath, bed}), nullptr);
    EXPECT_EQ(use(&bather, {bath, bed}), bath);
    EXPECT_EQ(use(&come(), {bath, bed}), bed);
    bather.Cancel();
    EXPECT_EQ(use(&come(), {bath, bed}), bed) << "the bath was free again";
    EXPECT_EQ(use(&come(), {bath, bed}), bath);
    EXPECT_EQ(use(&come(), {bath, bed}), nullptr);
    // It tried the bed last. A list without a second kind finds nothing until a longer one comes.
    bather.Cancel();
    for (UnitView* const unit : location.Find<UnitsView>()->UnitViews())
        unit->Cancel();
    EXPECT_EQ(use(&bather, {bath}), nullptr);
    EXPECT_EQ(use(&bather, {bath, bed}), bed);
}

TEST(ShufflerModuleIds, KeepsItsOrderUnlessToldOtherwise) {
    const Engine::Program program;
    std::vector<ModuleId> ids(20);
    std::vector<ModuleId*> list;
    for (ModuleId& id : ids)
        list.push_back(&id);
    list.push_back(&ids.front());
    Korvane::FSM::ShufflerModuleIds node;
    const std::vector<ModuleId*> first = node.Schuffler(list, false);
    EXPECT_THAT(first, testing::UnorderedElementsAreArray(list));
    EXPECT_NE(first, list);
    EXPECT_EQ(node.Schuffler({}, false), first);
    EXPECT_NE(node.Schuffler(list, true), first);
}
