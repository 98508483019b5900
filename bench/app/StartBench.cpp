// From the start to a resort that can be played, and the frames on the way there, at 540 x 960 in software rendering.
#include "app/Game.h"
#include "bench/app/Work.h"
#include "engine/render/Painter.h"
#include "engine/render/Surface.h"
#include "engine/scene/Camera.h"
#include "engine/scene/Curtain.h"
#include "engine/scene/Scene.h"
#include "tests/ContentFolder.h"

#include <algorithm>
#include <benchmark/benchmark.h>

using namespace Engine;

namespace {

// Starts the game from nothing and adds up the seconds until there is a camera and the curtain is
// up. StartGame first times the making of game, context, surface and painter, then steps and
// draws, handing the length of each frame to the next step as a real clock would. Once IsPlayable
// holds, 60 more frames are recorded but no longer added to the sum.
bool IsPlayable() {
    return Scenes::Current().FindFirst<Camera>() && !Program::Part<Curtain>().isDown;
}

void StartGame(benchmark::State& state) {
    const ContentFolder folder;
    std::vector<double> frames;
    double seconds = 0;
    for (auto _ : state) {
        // Empty at first, so that the making can happen inside the timed call and the end can be
        // ordered by hand.
        std::optional<App::Game> game;
        std::optional<Surface> surface;
        std::optional<GlContext> context;
        std::optional<Painter> painter;
        const double making = Work([&] {
            game.emplace(ProgramOptions{.saveFolder = folder.Path() / "save", .seed = 1, .width = 540, .height = 960});
            context.emplace(GlContext::Headless());
            surface.emplace(540, 960);
            painter.emplace(*context);
            surface->Bind();
        });
        seconds = making / 1e3;
        state.counters["before the first frame"] = seconds;
        double last = 0;
        constexpr int FramesAfter = 60; // the first ones that show the resort
        // Adding the bool leaves the count at 0 while the game loads and raises it by one for each
        // playable frame.
        for (int after = 0; after < FramesAfter; after += IsPlayable()) {
            const double frame = Work([&] {
                game->Loop().Step(std::max(last, 1.0 / 60));
                painter->Draw();
                glFinish();
            });
            frames.push_back(frame);
            // A frame of 50 ms lets 0.05 seconds pass in the next step. One of 5 ms counts as
            // 1/60, as if it had waited for the display.
            last = std::max(frame / 1e3, 1.0 / 60);
            if (!IsPlayable())
                seconds += last;
        }
        state.PauseTiming();
        // The surface goes before its context. Left to themselves the locals would go in reverse
        // order of declaration, the context before the surface.
        painter.reset();
        surface.reset();
        context.reset();
        game.reset();
        state.ResumeTiming();
    }
    std::ranges::sort(frames, std::greater());
    state.counters["playable"] = seconds;
    // At least 60 frames were recorded, so the four slowest exist.
    for (size_t i = 0; i < 4; ++i)
        state.counters["slow frame " + std::to_string(i + 1)] = frames[i];
}
// Each repetition calls StartGame again with a folder of its own, so none finds a save of the one
// before.
BENCHMARK(StartGame)->Iterations(1)->Repetitions(5)->Unit(benchmark::kMillisecond);

} // namespace
