// The fully built city: what a frame of the real game takes in software rendering, until the last pixel is there. The
// rest draws beside the game's own thread.
#include "bench/app/City.h"
#include "engine/render/Painter.h"
#include "engine/render/Surface.h"
#include "engine/scene/Camera.h"

using namespace Engine;

namespace {

// 17 shows the whole location, 11 is how near players look; "pan" moves the picture by so many metres a frame.
void DrawCity(benchmark::State& state) {
    City city(state.range(2));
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
    ->ArgNames({"size", "pan", "people"})
    ->Args({17, 0, 0})
    ->Args({17, 0, 20})
    ->Args({11, 0, 20})
    ->Args({11, 1, 20})
    ->Args({17, 0, 40})
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime();

} // namespace
