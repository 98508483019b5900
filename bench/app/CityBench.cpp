// The first location with every room at its highest level: what a frame of the real game takes in software rendering,
// until the last pixel is there. "main" is what the one thread of the game itself works, the rest draws beside it.
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Data/Modules/ModuleInfo.h"
#include "Game/View/Locations/LocationView.h"
#include "app/Game.h"
#include "engine/render/Painter.h"
#include "engine/render/Surface.h"
#include "engine/scene/Camera.h"
#include "engine/scene/Scene.h"
#include "tests/ContentFolder.h"

#include <benchmark/benchmark.h>
#include <ctime>

using namespace Engine;
using Game::View::LocationView;

namespace {

constexpr double Frame = 1.0 / 60;

double MainThreadSeconds() {
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return double(now.tv_sec) + double(now.tv_nsec) * 1e-9;
}

struct City {
    City() {
        Play(10); // the loading screen goes
        for (const Game::View::ModuleView* const view : Scenes::Current().FindFirst<LocationView>()->ModuleViews()) {
            Game::Controller::ModuleController& module = view->Module();
            while (module.Level() < int(module.Info().grades.size())) {
                module.Upgrade();
                if (module.IsUpgrading())
                    module.FinishUpgrade();
            }
        }
        Play(60); // guests come, work begins
    }
    void Play(int seconds) {
        for (int i = 0; i < seconds * 60; ++i)
            game.Loop().Step(Frame);
    }

    ContentFolder folder;
    App::Game game{{.saveFolder = folder.Path() / "save", .seed = 1, .width = 540, .height = 960}};
};

void MeasureMainThread(benchmark::State& state, const std::function<void()>& frame) {
    const double start = MainThreadSeconds();
    for (auto _ : state)
        frame();
    state.counters["main"] =
        benchmark::Counter((MainThreadSeconds() - start) * 1e3, benchmark::Counter::kAvgIterations);
}

void StepCity(benchmark::State& state) {
    City city;
    MeasureMainThread(state, [&] { city.game.Loop().Step(Frame); });
}
BENCHMARK(StepCity)->Unit(benchmark::kMillisecond);

// 17 shows the whole location, 11 is how near players look; "pan" moves the picture by so many metres a frame.
void DrawCity(benchmark::State& state) {
    City city;
    Camera& camera = *Scenes::Current().FindFirst<Camera>();
    camera.size = float(state.range(0));
    const Vector3 home = camera.Object().Position();
    const GlContext context = GlContext::Headless();
    const Surface surface(540, 960);
    Painter painter(context);
    surface.Bind();
    painter.Draw();
    int frame = 0;
    MeasureMainThread(state, [&] {
        if (state.range(1))
            camera.Object().SetPosition(home + CameraView::Right * (0.08f * float(std::abs(frame++ % 100 - 50))));
        painter.Draw();
        glFinish();
    });
}
BENCHMARK(DrawCity)
    ->ArgNames({"size", "pan"})
    ->Args({17, 0})
    ->Args({11, 0})
    ->Args({11, 1})
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime();

} // namespace
