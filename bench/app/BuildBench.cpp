// Three times a second a module is bought or rises, until all are at their best. "slowest" and "middle" are frames,
// each the work of the game's own thread and a quarter of what others draw beside it, in milliseconds: only time in
// which they had a processor.
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Data/Modules/ModuleInfo.h"
#include "Game/View/Locations/LocationView.h"
#include "app/Game.h"
#include "engine/render/Painter.h"
#include "engine/render/Surface.h"
#include "engine/scene/Scene.h"
#include "tests/ContentFolder.h"

#include <algorithm>
#include <benchmark/benchmark.h>
#include <ctime>

using namespace Engine;

namespace {

double Milliseconds(clockid_t clock) {
    timespec now{};
    clock_gettime(clock, &now);
    return double(now.tv_sec) * 1e3 + double(now.tv_nsec) * 1e-6;
}

void BuildCity(benchmark::State& state) {
    const ContentFolder folder;
    App::Game game({.saveFolder = folder.Path() / "save",
                    .settings = R"({"lessons": false})",
                    .seed = 1,
                    .width = 540,
                    .height = 960});
    const GlContext context = GlContext::Headless();
    const Surface surface(540, 960);
    Painter painter(context);
    surface.Bind();
    std::vector<double> frames;
    const auto play = [&](int count) {
        for (int i = 0; i < count; ++i) {
            const double main = Milliseconds(CLOCK_THREAD_CPUTIME_ID), all = Milliseconds(CLOCK_PROCESS_CPUTIME_ID);
            game.Loop().Step(1.0 / 60);
            painter.Draw();
            glFinish();
            const double own = Milliseconds(CLOCK_THREAD_CPUTIME_ID) - main;
            frames.push_back(own + (Milliseconds(CLOCK_PROCESS_CPUTIME_ID) - all - own) / 4);
        }
    };
    play(300); // until the loading picture is gone
    frames.clear();
    for (auto _ : state)
        for (const auto* const view : Scenes::Current().FindFirst<Game::View::LocationView>()->ModuleViews()) {
            Game::Controller::ModuleController& module = view->Module();
            while (module.Level() < int(module.Info().grades.size())) {
                module.Upgrade();
                if (module.IsUpgrading())
                    module.FinishUpgrade();
                play(20);
            }
        }
    std::ranges::sort(frames, std::greater());
    state.counters["slowest"] = frames.front();
    state.counters["tenth"] = frames[9];
    state.counters["hundredth"] = frames[99];
    state.counters["middle"] = frames[frames.size() / 2];
}
BENCHMARK(BuildCity)->Iterations(1)->Unit(benchmark::kSecond);

} // namespace
