// What it costs that people live in the first location: a frame in the fully built city, everybody's decision in one
// frame, an event that concerns one of them, and the way back from another location.
#include "Game/Controller/Locations/LocationsController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Ids/Ids.h"
#include "Game/View/Interactions/InteractablePlace.h"
#include "Game/View/Modules/UsableModule.h"
#include "Game/View/Units/UnitView.h"
#include "Game/View/Units/UnitsView.h"
#include "Game/View/VisualScripting/VisualScriptingEvents.h"
#include "bench/app/City.h"
#include "engine/graph/GraphMachine.h"

using namespace Engine;
using Game::View::UnitsView;
using Game::View::UnitView;
using namespace Game::View::VisualScripting;

namespace {

std::vector<UnitView*> Everybody() {
    return Scenes::Current().FindFirst<UnitsView>()->UnitViews();
}

void StepWithPeople(benchmark::State& state) {
    City city(state.range());
    MeasureMainThread(state, [&] { city.game.Loop().Step(Frame); });
}
BENCHMARK(StepWithPeople)->Arg(0)->Arg(40)->Arg(60)->Unit(benchmark::kMillisecond);

// Everybody has finished what he did, and looks for something else.
void EverybodyDecides(benchmark::State& state) {
    City city(state.range());
    for (auto _ : state) {
        for (UnitView* const unit : Everybody())
            EventUnitPlaceActionFinish::Trigger(unit, nullptr);
        state.PauseTiming();
        city.Play(1);
        state.ResumeTiming();
    }
}
BENCHMARK(EverybodyDecides)->Arg(60)->Unit(benchmark::kMillisecond);

void HearOfAnother(benchmark::State& state) {
    City city(state.range() + 1);
    UnitView* const other = Everybody().back();
    other->Object().Get<GraphMachine>()->SetEnabled(false);
    for (auto _ : state)
        EventUnitUsingFinish::Trigger(other, nullptr);
}
BENCHMARK(HearOfAnother)->Arg(60)->Unit(benchmark::kMicrosecond);

// Until everybody stands there.
void ComeBack(benchmark::State& state) {
    using Game::Data::LocationIds;
    City city(state.range());
    auto& locations = city.Logic<Game::Controller::LocationsController>();
    locations.Own(*LocationIds::TryGet("Harbor"));
    for (auto _ : state) {
        state.PauseTiming();
        locations.TrySetLocation(*LocationIds::TryGet("Harbor"));
        city.Play(10);
        locations.TrySetLocation(*LocationIds::TryGet("City"));
        state.ResumeTiming();
        const auto isThere = [] { return Scenes::Current().FindFirst<UnitsView>() && !Everybody().empty(); };
        while (isThere())
            city.game.Loop().Step(Frame);
        while (!isThere())
            city.game.Loop().Step(Frame);
        for (int i = 0; i < 3; i++)
            city.game.Loop().Step(Frame);
    }
}
BENCHMARK(ComeBack)->Arg(1)->Arg(40)->Iterations(10)->Unit(benchmark::kMillisecond);

} // namespace
