// What Steward Pip's lessons cost: while they wait, when he begins to speak, and while a film is skipped.
#include "Game/Data/TutorialSlot.h"
#include "Game/UI/Tutorial/Scenario.h"
#include "Game/UI/Tutorial/TutorialSpeechModal.h"
#include "bench/app/City.h"
#include "engine/runtime/FrameLoop.h"

using namespace Engine;
using namespace Game::UI::Tutorial;

namespace {

// An empty city where nothing moves: the difference is what waiting costs.
void StepWhileLessonsWait(benchmark::State& state) {
    City city(0);
    // Argument 0 measures the bare city and 1 the same city with the lessons started.
    if (state.range()) {
        // Marked as finished before any lesson starts, so that they are already known as done when
        // Start runs.
        City::Logic<Game::Data::TutorialSlot>().finishedScenarios = {"registration", "build", "upgrade", "hire",
                                                                     "quest"};
        for (Scenario* const lesson : Scenarios::All()) {
            // A lesson gets its controllers from the scope of the windows first, and only then may
            // it start.
            Screens().Inject(*lesson);
            lesson->Start();
        }
    }
    // Stopped only now, because building the city needs running time to get past the loading
    // screen.
    city.game.Loop().timeScale = 0;
    MeasureMainThread(state, [&] { city.game.Loop().Step(Frame); });
}
BENCHMARK(StepWhileLessonsWait)->ArgName("lessons")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

void BeginToSpeak(benchmark::State& state) {
    City city(40);
    city.game.Loop().timeScale = 0;
    for (auto _ : state) {
        // Only showing the window and setting its two texts is timed; no frame is stepped before
        // the clock pauses.
        auto* const speech = Screens().Get<Core::ModalsController>().Show<TutorialSpeechModal>();
        speech->SetTitle("tutor_title");
        speech->SetMessage("tutor_build_0");
        state.PauseTiming();
        // Removed outside the measured time, with 60 steps to settle, so that each iteration opens
        // its speech without the last one.
        speech->Dispose();
        city.Play(1);
        state.ResumeTiming();
    }
}
BENCHMARK(BeginToSpeak)->Iterations(100)->Unit(benchmark::kMillisecond);

void StepWhileAFilmIsSkipped(benchmark::State& state) {
    City city(40);
    // At 25 times the speed a step of 1/60 second covers about 0.42 seconds of the game, so the
    // 300 iterations pass through some 125 seconds.
    city.game.Loop().timeScale = 25;
    MeasureMainThread(state, [&] { city.game.Loop().Step(Frame); });
}
BENCHMARK(StepWhileAFilmIsSkipped)->Iterations(300)->Unit(benchmark::kMillisecond);

} // namespace
