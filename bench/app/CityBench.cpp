// The fully built city: what a frame of the real game takes in software rendering, until the last pixel is there. The
// rest draws beside the game's own thread.
#include "bench/app/City.h"
#include "engine/render/Painter.h"
#include "engine/render/Surface.h"
#include "engine/scene/Camera.h"

using namespace Engine;

namespace {

// 17 shows the whole location, 11 is how near players look. The camera stands still, glides along, or comes back from
// elsewhere, so that nothing of the last picture is of use.
enum Motion { Still, Pan, Anew };

void DrawCity(benchmark::State& state) {
    const int width = int(state.range(0)), height = width * 16 / 9;
    City city(state.range(3), width);
    Camera& camera = *Scenes::Current().FindFirst<Camera>();
    camera.size = float(state.range(1));
    const Vector3 home = camera.Object().Position();
    const GlContext context = GlContext::Headless();
    const Surface surface(width, height);
    Painter painter(context);
    surface.Bind();
    const auto drawFrom = [&](float right) {
        camera.Object().SetPosition(home + CameraView::Right * right);
        painter.Draw();
        glFinish();
    };
    for (int i = 0; i < 100; ++i) // until all stands as it will
        drawFrom(0);
    int frame = 0;
    const auto lookAway = [&] { drawFrom(1000); };
    MeasureMainThread(
        state, [&] { drawFrom(state.range(2) == Pan ? 0.08f * float(std::abs(frame++ % 100 - 50)) : 0); },
        state.range(2) == Anew ? lookAway : std::function<void()>());
}
BENCHMARK(DrawCity)
    ->ArgNames({"width", "size", "motion", "people"})
    ->Args({540, 17, Still, 0})
    ->Args({540, 17, Still, 20})
    ->Args({540, 11, Still, 20})
    ->Args({540, 11, Pan, 20})
    ->Args({540, 17, Still, 40})
    ->Args({540, 17, Anew, 40})
    ->Args({1080, 17, Still, 40})
    ->Args({1080, 17, Anew, 40})
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime();

} // namespace
