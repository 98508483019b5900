// A brawl of 17 guests and 6 guards in the fully built city: what a frame costs, and what it takes to draw one.
#include "Game/Controller/Battles/BattlesController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Units/UnitController.h"
#include "bench/app/City.h"
#include "engine/render/Painter.h"
#include "engine/render/Surface.h"
#include "engine/scene/Camera.h"

using namespace Engine;

namespace {

// Sets up a brawl and measures its two halves apart. Brawl starts from the built city without
// people, adds guards and guests, lowers four needs of each guest to 12 and plays on until they
// fight. StepBrawl then only steps the game and DrawBrawl only draws it. Both ask IsOn after
// measuring, so that a city at peace gives an error instead of a flattering number.
struct Brawl : City {
    Brawl() : City(0) {
        auto& units = Logic<Game::Controller::UnitsController>();
        const auto enter = [&](const char* kind, int count) {
            for (int i = 0; i < count; i++)
                units.Add(Game::Data::UnitIds::TryGet(kind), true);
        };
        enter("Guard", 6);
        enter("Guest", 17);
        for (Game::Controller::UnitController* const guest : units.Get(Game::Data::UnitIds::TryGet("Guest")))
            for (const char* const need : {"Food", "Rest", "Hygiene", "Health"})
                guest->TryGetParam(Game::Data::ParamIds::TryGet(need))->Set(12);
        Play(8); // they run there
    }
    // Looks in the current scene, so it tells something only while a Brawl is alive.
    static bool IsOn() { return !Logic<Game::Controller::BattlesController>().NecessityBattles().empty(); }
};

void StepBrawl(benchmark::State& state) {
    Brawl brawl;
    MeasureMainThread(state, [&] { brawl.game.Loop().Step(Frame); });
    if (!Brawl::IsOn())
        state.SkipWithError("The brawl ended meanwhile.");
}
// 300 steps are five seconds of the game. Left open, the count could grow until the brawl is over.
BENCHMARK(StepBrawl)->Iterations(300)->Unit(benchmark::kMillisecond);

void DrawBrawl(benchmark::State& state) {
    Brawl brawl;
    // Set before the first picture, so that all drawing happens at the size being measured.
    Scenes::Current().FindFirst<Camera>()->size = float(state.range());
    const GlContext context = GlContext::Headless();
    const Surface surface(540, 960);
    Painter painter(context);
    surface.Bind();
    // One picture beforehand keeps what is prepared only once out of the measured ones.
    painter.Draw();
    // The game isn't stepped here, so the same moment is drawn over and over. "main" counts this
    // thread alone, while the CPU time of the benchmark includes every thread of the process.
    MeasureMainThread(state, [&] {
        painter.Draw();
        glFinish();
    });
    if (!Brawl::IsOn())
        state.SkipWithError("There is no brawl.");
}
BENCHMARK(DrawBrawl)
    ->ArgName("size")
    ->Arg(17)
    ->Arg(11)
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime();

} // namespace
