// The slowest frames while the player is busy, and the one in the middle, in milliseconds by the clock: let nothing
// else run beside it.
#include "Game/Controller/ControllerScope.h"
#include "Game/Controller/Locations/LocationsController.h"
#include "Game/Data/Ids/Ids.h"
#include "bench/app/City.h"
#include "engine/render/Painter.h"
#include "engine/render/Surface.h"
#include "engine/scene/Camera.h"

#include <algorithm>
#include <chrono>
#include <cmath>

using namespace Engine;

namespace {

class Film {
public:
    Film() {
        surface.Bind();
        Play(300); // until the loading picture is gone
        frames.clear();
    }

    void Play(int count) {
        for (int i = 0; i < count; ++i) {
            const auto start = std::chrono::steady_clock::now();
            game.Loop().Step(1.0 / 60);
            painter.Draw();
            glFinish();
            frames.push_back(
                std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
        }
    }
    // Three times a second a module is bought or rises, until all are at their best.
    void Build() {
        for (const auto* const view : Scenes::Current().FindFirst<Game::View::LocationView>()->ModuleViews()) {
            Game::Controller::ModuleController& module = view->Module();
            while (module.Level() < int(module.Info().grades.size())) {
                module.Upgrade();
                if (module.IsUpgrading())
                    module.FinishUpgrade();
                Play(20);
                CloseWindows([this] { Play(1); });
            }
        }
    }
    void Forget() { frames.clear(); }
    void ForgetLast() { frames.pop_back(); }
    void Tell(benchmark::State& state) {
        std::ranges::sort(frames, std::greater());
        state.counters["slowest"] = frames.front();
        state.counters["second"] = frames[1];
        state.counters["tenth"] = frames[9];
        state.counters["middle"] = frames[frames.size() / 2];
    }

private:
    const ContentFolder folder;
    App::Game game{{.saveFolder = folder.Path() / "save",
                    .settings = R"({"lessons": false})",
                    .seed = 1,
                    .width = 540,
                    .height = 960}};
    const GlContext context = GlContext::Headless();
    const Surface surface{540, 960};
    Painter painter{context};
    std::vector<double> frames;
};

void BuildCity(benchmark::State& state) {
    Film film;
    for (auto _ : state)
        film.Build();
    film.Tell(state);
}

// As two fingers do it, from the whole resort to a single room and back.
void ZoomCity(benchmark::State& state) {
    Film film;
    film.Build();
    film.Play(120);
    film.Forget();
    for (auto _ : state)
        for (int frame = 0; frame < 600; ++frame) {
            Scenes::Current().FindFirst<Camera>()->size = 12 - 6 * std::cos(float(frame) * Pi / 60);
            film.Play(1);
        }
    film.Tell(state);
}

// From the finished city to the next location and back. The first frame of a location may take its time, so it doesn't
// count.
void Travel(benchmark::State& state) {
    Film film;
    film.Build();
    film.Forget();
    auto& locations = Scenes::Current()
                          .FindFirst<Game::Controller::ControllerScope>()
                          ->Container()
                          .Get<Game::Controller::LocationsController>();
    Game::Data::LocationId& harbour = *Game::Data::LocationIds::TryGet("Harbor");
    locations.Own(harbour);
    for (auto _ : state)
        for (const auto* const id : {&harbour, Game::Data::LocationIds::TryGet("City")}) {
            locations.TrySetLocation(*id);
            do
                film.Play(1);
            while (!Scenes::Current().FindFirst<Game::View::LocationView>());
            film.ForgetLast();
            film.Play(300);
        }
    film.Tell(state);
}

BENCHMARK(BuildCity)->Iterations(1)->Unit(benchmark::kSecond);
BENCHMARK(ZoomCity)->Iterations(1)->Unit(benchmark::kSecond);
BENCHMARK(Travel)->Iterations(1)->Unit(benchmark::kSecond);

} // namespace
