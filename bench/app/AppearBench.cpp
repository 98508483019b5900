// Something appears in the fully built city: "more" is how much longer the slowest frame of the next second takes
// than that of the last one, in milliseconds: the middle of twenty times.
#include "Game/Controller/Garbage/GarbageController.h"
#include "Game/View/Items/CartView.h"
#include "bench/app/City.h"
#include "bench/app/Work.h"
#include "engine/render/Painter.h"
#include "engine/render/Surface.h"

#include <algorithm>

using namespace Engine;

namespace {

// Finds how much one event lengthens the slowest frame. Appear warms up a built city, then calls
// its Event between two runs of 60 frames and keeps the difference of their slowest ones.
// Appear<Nothing> shows how far that difference strays by chance, and the other three are to be
// read against it.
void Nothing() {}

void Hero() {
    City::Logic<Game::Controller::UnitsController>().Add(Game::Data::UnitIds::TryGet("Guest"), true);
}

void Garbage() {
    auto& garbage = City::Logic<Game::Controller::GarbageController>();
    // The count goes up first, so whatever OnGarbageSpawned sets off already reads the new number.
    garbage.GarbageCount().Set(garbage.GarbageCount() + 1);
    garbage.OnGarbageSpawned();
}

void Cart() {
    SceneObject& cart = Scenes::Current().FindFirst<Game::View::CartView>()->Object();
    cart.Copy().SetPosition(cart.Position() + Vector3{1, 0, 2});
}

template <void (*Event)()>
void Appear(benchmark::State& state) {
    City city(20);
    const GlContext context = GlContext::Headless();
    const Surface surface(540, 960);
    Painter painter(context);
    surface.Bind();
    // The slowest of so many frames, each with its step, its drawing and the wait until glFinish
    // reports the picture done.
    const auto slowest = [&](int frames) {
        double most = 0;
        for (int i = 0; i < frames; ++i)
            most = std::max(most, Work([&] {
                                city.game.Loop().Step(Frame);
                                painter.Draw();
                                glFinish();
                            }));
        return most;
    };
    // Five seconds of frames whose result is dropped, so that first-time work doesn't end up in
    // the first comparison.
    slowest(300);
    std::vector<double> more;
    for (auto _ : state)
        for (int i = 0; i < 20; ++i) {
            // Measured anew for each event, since the things added earlier stay and slow both runs
            // alike.
            const double before = slowest(60);
            Event();
            more.push_back(slowest(60) - before);
        }
    // Only the element at index 10 has to be in its place, so no full sort is needed. Of twenty
    // values that is the upper of the two middle ones, and one iteration yields exactly twenty.
    std::ranges::nth_element(more, more.begin() + 10);
    state.counters["more"] = more[10];
}
BENCHMARK(Appear<Nothing>)->Iterations(1)->Unit(benchmark::kSecond);
BENCHMARK(Appear<Hero>)->Iterations(1)->Unit(benchmark::kSecond);
BENCHMARK(Appear<Garbage>)->Iterations(1)->Unit(benchmark::kSecond);
BENCHMARK(Appear<Cart>)->Iterations(1)->Unit(benchmark::kSecond);

} // namespace
