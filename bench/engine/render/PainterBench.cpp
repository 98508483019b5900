// A whole frame in software rendering: what is posed, sent and drawn, until the last pixel is there.
#include "engine/canvas/InterfaceKeys.h"
#include "engine/render/Painter.h"
#include "engine/render/Surface.h"
#include "engine/runtime/Program.h"
#include "engine/scene/Camera.h"
#include "engine/scene/Scene.h"
#include "tests/ProjectPath.h"

#include <benchmark/benchmark.h>

using namespace Engine;

namespace {

// 17 shows the whole location, 11 is how near players look.
void DrawLocation(benchmark::State& state) {
    Program program({.contentFolders = {ProjectPath("tests/engine/render/content"), ProjectPath("Assets")},
                     .width = int(state.range(0)),
                     .height = int(state.range(0)) * 16 / 9});
    RegisterInterface();
    Scenes::Current().Load("Diorama").Forget();
    program.Loop().Run(1);
    Scenes::Current().FindFirst<Camera>()->size = float(state.range(1));

    const GlContext context = GlContext::Headless();
    const Surface surface(int(state.range(0)), int(state.range(0)) * 16 / 9);
    Painter painter(context);
    surface.Bind();
    painter.Draw();
    for (auto _ : state) {
        program.Loop().Step(1.0 / 60);
        painter.Draw();
        glFinish();
    }
}
BENCHMARK(DrawLocation)
    ->ArgNames({"width", "size"})
    ->Args({540, 17})
    ->Args({540, 11})
    ->Args({1080, 17})
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime();

} // namespace
