// The slowest and the middle frame, in milliseconds, while the camera glides in and out and while things come and go.
// "main" is the work of the game's own thread alone, "all" that of the threads that draw beside it too; both count only
// the time in which they had a processor.
#include "engine/canvas/InterfaceKeys.h"
#include "engine/render/InterfacePass.h"
#include "engine/render/Painter.h"
#include "engine/render/Surface.h"
#include "engine/runtime/Program.h"
#include "engine/scene/Camera.h"
#include "engine/scene/ModelView.h"
#include "engine/scene/Scene.h"
#include "tests/ProjectPath.h"

#include <algorithm>
#include <benchmark/benchmark.h>
#include <ctime>

using namespace Engine;

namespace {

// Seconds and nanoseconds are added up as milliseconds: 1 s and 500,000,000 ns give 1000 + 500 =
// 1500.
double Milliseconds(clockid_t clock) {
    timespec now{};
    clock_gettime(clock, &now);
    return double(now.tv_sec) * 1e3 + double(now.tv_nsec) * 1e-6;
}

// Calls act with the number of the frame before each step, within the measured time, so what act
// does counts too. The numbers begin at 0 again in each iteration.
void Watch(benchmark::State& state, const std::function<void(int)>& act) {
    Program program({.contentFolders = {ProjectPath("tests/engine/render/content"), ProjectPath("Assets")},
                     .width = 540,
                     .height = 960});
    RegisterInterface();
    // Loading isn't awaited here. The run of the loop after it gives it the frames in which to
    // finish.
    Scenes::Current().Load("Diorama").Forget();
    program.Loop().Run(1);
    // The context comes before the surface and the painter, so it is also the last of the three to
    // go.
    const GlContext context = GlContext::Headless();
    const Surface surface(540, 960);
    Painter painter(context);
    surface.Bind();
    // Warms up, so that the preparations for the first pictures don't pass for the slowest frame.
    for (int frame = 0; frame < 30; ++frame)
        painter.Draw();
    std::vector<double> main, all;
    for (auto _ : state) {
        for (int frame = 0; frame < 240; ++frame) {
            const double mainStart = Milliseconds(CLOCK_THREAD_CPUTIME_ID);
            const double allStart = Milliseconds(CLOCK_PROCESS_CPUTIME_ID);
            act(frame);
            program.Loop().Step(1.0 / 60);
            painter.Draw();
            // Drawing that is still under way has to end before the clocks are read, or it would
            // fall into the next frame. While this thread sleeps in here, its own clock stands
            // still.
            glFinish();
            main.push_back(Milliseconds(CLOCK_THREAD_CPUTIME_ID) - mainStart);
            all.push_back(Milliseconds(CLOCK_PROCESS_CPUTIME_ID) - allStart);
        }
    }
    for (const auto& [name, times] : {std::pair("main", &main), std::pair("all", &all)}) {
        // Sorting puts the slowest last. Of 240 times the middle one is at index 120, the upper of
        // the two in the middle.
        std::ranges::sort(*times);
        state.counters[std::string(name) + " slowest"] = times->back();
        state.counters[std::string(name) + " middle"] = (*times)[times->size() / 2];
    }
}

// The size swings between 9 and 17. One swing takes about 126 frames (2π / 0.05), so 240 frames
// hold almost two.
void GlideInAndOut(benchmark::State& state) {
    Watch(state,
          [](int frame) { Scenes::Current().FindFirst<Camera>()->size = 13 + 4 * std::sin(float(frame) * 0.05f); });
}
BENCHMARK(GlideInAndOut)->Iterations(1)->Repetitions(5)->Unit(benchmark::kMillisecond);

void ThingsComeAndGo(benchmark::State& state) {
    // Filled by the function below while Watch runs. The program is gone once Watch returns, so
    // the pointers must not be used after that.
    std::vector<SceneObject*> things;
    Watch(state, [&](int frame) {
        // One thing comes every 8 frames, and 4 frames later the oldest goes if there are more
        // than ten. The eleventh comes in frame 80 and the first goes in frame 84; from then on
        // there are ten or eleven.
        if (frame % 8 == 0) {
            SceneObject& thing = Scenes::Current().Active().Root().AddChild("Thing");
            // The remainders by 7 and 5 repeat together only after 35 things, so the 30 of one
            // iteration all stand in different places.
            thing.SetPosition({float(frame % 7) * 2 + 8, 0, float(frame % 5) * 2 + 8});
            thing.Add<ModelView>().ReadModel(Json::Parse(R"({"use": "stool", "with": {"seat": "teal"}})"));
            things.push_back(&thing);
        } else if (frame % 8 == 4 && things.size() > 10) {
            things.front()->Destroy();
            things.erase(things.begin());
        }
    });
}
BENCHMARK(ThingsComeAndGo)->Iterations(1)->Repetitions(5)->Unit(benchmark::kMillisecond);

// As when one window after another opens for the first time. The very first frame may take its time.
void PicturesCome(benchmark::State& state) {
    const GlContext context = GlContext::Headless();
    const Surface surface(540, 960);
    surface.Bind();
    InterfacePass interface;
    Atlas atlas;
    // The same picture is added under every key. Only the key makes it new to the atlas.
    const Stamp signs(2000, 60);
    std::vector<double> main;
    for (auto _ : state)
        for (uint64_t key = 0; key < 36; ++key) {
            const double start = Milliseconds(CLOCK_THREAD_CPUTIME_ID);
            atlas.Add(key, signs);
            // There is nothing to show, so the time goes to the atlas and what it takes to draw
            // with it.
            interface.Draw({}, atlas, 540, 960);
            glFinish();
            main.push_back(Milliseconds(CLOCK_THREAD_CPUTIME_ID) - start);
        }
    // Leaves out the first frame, so the times must still be in the order in which they were taken
    // and there must be at least two.
    state.counters["main slowest"] = *std::max_element(main.begin() + 1, main.end());
}
// A second iteration would add keys that the atlas already has, so there is just one, and
// repetitions start with a new atlas.
BENCHMARK(PicturesCome)->Iterations(1)->Repetitions(5)->Unit(benchmark::kMillisecond);

} // namespace
