// Three times a second a module is bought or rises, until all are at their best. "slowest" and "middle" are frames.
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Data/Modules/ModuleInfo.h"
#include "Game/View/Locations/LocationView.h"
#include "app/Game.h"
#include "bench/app/Work.h"
#include "engine/render/Painter.h"
#include "engine/render/Surface.h"
#include "engine/scene/Scene.h"
#include "tests/ContentFolder.h"

#include <algorithm>
#include <benchmark/benchmark.h>

using namespace Engine;

namespace {

// Raises the modules of the shown location one after another to their last grade and keeps the
// time of each frame, with stepping, drawing and glFinish together. The local play both advances
// the game and collects the times, so the frames of loading have to be thrown away before the
// building starts. The counters are read from the sorted times at the end.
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
        for (int i = 0; i < count; ++i)
            frames.push_back(Work([&] {
                game.Loop().Step(1.0 / 60);
                painter.Draw();
                glFinish();
            }));
    };
    play(300); // until the loading picture is gone
    frames.clear();
    for (auto _ : state)
        for (const auto* const view : Scenes::Current().FindFirst<Game::View::LocationView>()->ModuleViews()) {
            Game::Controller::ModuleController& module = view->Module();
            // The number of grades is the highest level. If each round lifts a module by one,
            // three grades from level 0 take three rounds and 60 frames.
            while (module.Level() < int(module.Info().grades.size())) {
                module.Upgrade();
                // Some upgrades may still be running after Upgrade. They are finished at once, so
                // the loop needn't wait for game time to pass.
                if (module.IsUpgrading())
                    module.FinishUpgrade();
                // Twenty frames of 1/60 second are a third of a second.
                play(20);
            }
        }
    // Slowest first, so index 9 is the tenth slowest frame. Index 99 needs at least 100 frames,
    // which five upgrades of 20 frames give.
    std::ranges::sort(frames, std::greater());
    state.counters["slowest"] = frames.front();
    state.counters["tenth"] = frames[9];
    state.counters["hundredth"] = frames[99];
    state.counters["middle"] = frames[frames.size() / 2];
}
BENCHMARK(BuildCity)->Iterations(1)->Unit(benchmark::kSecond);

} // namespace
