// What it costs that there is work to do: a frame with garbage and carts in the fully built city, drawn and not, and
// the windows that are opened most.
#include "Game/Controller/Garbage/GarbageController.h"
#include "Game/Controller/Items/CartsController.h"
#include "Game/UI/Locations/LocationsModal.h"
#include "Game/UI/Quests/DailyQuestsModal.h"
#include "Game/UI/Research/TalentsResearchModal.h"
#include "Game/UI/Units/UnitsStaffModal.h"
#include "Game/View/Items/CartView.h"
#include "bench/app/City.h"
#include "engine/render/Painter.h"
#include "engine/render/Surface.h"
#include "engine/scene/Template.h"

using namespace Engine;

namespace {

// Raises the count before it reports each piece, so that OnGarbageSpawned already finds the new
// one counted. With 0 pieces the city stays as it was.
void Litter(City& city, int64_t pieces) {
    auto& garbage = city.Logic<Game::Controller::GarbageController>();
    for (int64_t i = 0; i < pieces; i++) {
        garbage.GarbageCount().Set(garbage.GarbageCount() + 1);
        garbage.OnGarbageSpawned();
    }
}

// Beside those that the city has, each with the sign that tells how full it is.
void AddCarts(City& city, int64_t count) {
    // The city must already have a cart in view, and the controller must know its id, since both
    // results are dereferenced unchecked.
    auto& cart = *Scenes::Current().FindFirst<Game::View::CartView>();
    // Lies under the scope of the screens and adds one cart and its controller. Every sign is made
    // from this same scope, so all of them get the cart that was found, not the copy beside which
    // they are made.
    Scope scope(&Screens());
    scope.Instance(cart);
    scope.Instance(*city.Logic<Game::Controller::CartsController>().TryGet(cart.Id()));
    for (int64_t i = 0; i < count; i++) {
        // The copies stand in a row, 1 apart in x and 2 away from the original in z: ten of them
        // have x offsets from 0 to 9.
        cart.Object().Copy().SetPosition(cart.Object().Position() + Vector3{float(i), 0, 2});
        Template("Units/Load").Make(*Scenes::Current().FindObject("UIScope/Goods"), &scope);
    }
}

void StepWithGarbageAndCarts(benchmark::State& state) {
    City city(0);
    Litter(city, state.range(0));
    AddCarts(city, state.range(1));
    // Lets the city take in the new things first, so that their arrival isn't measured as part of
    // an ordinary frame.
    city.Play(1);
    MeasureMainThread(state, [&] { city.game.Loop().Step(Frame); });
}
// Pieces of garbage, then carts. The run with none of either is the base from which the cost of
// the other is read.
BENCHMARK(StepWithGarbageAndCarts)->Args({0, 0})->Args({50, 10})->Unit(benchmark::kMillisecond);

void DrawGarbageAndCarts(benchmark::State& state) {
    City city(0);
    Litter(city, state.range(0));
    AddCarts(city, state.range(1));
    city.Play(1);
    const GlContext context = GlContext::Headless();
    const Surface surface(540, 960);
    Painter painter(context);
    surface.Bind();
    // The first picture is drawn unmeasured, so that what is prepared only once doesn't count.
    painter.Draw();
    MeasureMainThread(state, [&] {
        painter.Draw();
        // Waits until GL is done. Without it only the handing over of commands would be sure to be
        // in the time.
        glFinish();
    });
}
BENCHMARK(DrawGarbageAndCarts)
    ->Args({0, 0})
    ->Args({50, 10})
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime();

template <class TModal>
void OpenWindow(benchmark::State& state) {
    City city(20);
    auto& modals = Screens().Get<Core::ModalsController>();
    for (auto _ : state) {
        modals.Show<TModal>();
        city.game.Loop().Step(Frame);
        // Closing the window and playing on are left out of the time, but have to happen in every
        // round so that the next one opens the window again.
        state.PauseTiming();
        modals.StackTop()->Hide();
        city.Play(1);
        state.ResumeTiming();
    }
}
// The number of rounds is fixed because the paused part isn't counted: left to choose, the library
// could go on far longer than the measured time suggests.
BENCHMARK(OpenWindow<Game::UI::UnitsStaffModal>)->Iterations(50)->Unit(benchmark::kMillisecond);
BENCHMARK(OpenWindow<Game::UI::DailyQuestsModal>)->Iterations(50)->Unit(benchmark::kMillisecond);
BENCHMARK(OpenWindow<Game::UI::TalentsResearchModal>)->Iterations(50)->Unit(benchmark::kMillisecond);
BENCHMARK(OpenWindow<Game::UI::LocationsModal>)->Iterations(50)->Unit(benchmark::kMillisecond);

} // namespace
