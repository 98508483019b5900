#include "engine/render/Painter.h"

#include "engine/canvas/Interface.h"
#include "engine/canvas/Look.h"
#include "engine/device/Screen.h"
#include "engine/runtime/Program.h"
#include "engine/scene/Camera.h"
#include "engine/scene/ModelView.h"
#include "engine/scene/Scene.h"

#include <chrono>

namespace Engine {
namespace {

constexpr int RestBeforeStill = 10; // frames

SceneFigure FigureOf(const ModelView& view) {
    return {view.GetFigure(), view.Place(), view.CurrentPose(), view.tint, view.glow, view.disc};
}

} // namespace

Painter::Painter(const GlContext& context) : isSoftware(context.IsSoftware()) {}

void Painter::Draw() {
    const Vector2 size = Program::Part<Screen>().Size();
    DrawScene(size);
    const Batch& batch = Interface::Current().Draw();
    interface.Draw(batch, Program::Part<Look>().atlas, int(size.x), int(size.y));
}

void Painter::DrawScene(Vector2 size) {
    const Camera* const camera = Scenes::Current().FindFirst<Camera>();
    if (!camera) {
        if (!scene && ++frame == 2) // the first picture of a loading screen shall not wait
            Prepare(size);
        glClearColor(0, 0, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT);
        return;
    }
    if (!scene)
        scene.emplace(isSoftware ? 1 : 4);
    Gather();
    const Sunlight* const sunlight = Scenes::Current().FindFirst<Sunlight>();
    const auto start = std::chrono::steady_clock::now();
    scene->Draw(camera->View(size), sunlight ? sunlight->light : SceneLight(), moving,
                float(FrameLoop::Current().Now(Clock::Scaled)), sharpness);
    if (!isSoftware)
        return;
    glFinish();
    ChooseSharpness(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
}

// Shaders are finished when something is first drawn with them, which takes as long as many frames.
void Painter::Prepare(Vector2 size) {
    const auto figure = std::make_shared<Figure>();
    figure->joints.push_back({"", -1, {}, {}, {}, {1, 1, 1}});
    for (const Pattern pattern : {Pattern::None, Pattern::Lawn, Pattern::Water})
        figure->parts.push_back(
            {{Solid::Kind::Box, {1, 1, 1}, 0, 0, {1, 1}, Anchor::Base}, 0, {}, {}, 0, pattern, true});
    const SceneFigure box{figure, {}, figure->PoseOf(), {}, 0, 1};
    scene.emplace(isSoftware ? 1 : 4);
    scene->SetStill({&box, 1});
    scene->Draw({.size = size}, {}, {&box, 1});
    scene->SetStill({});
}

void Painter::Gather() {
    ++frame;
    moving.clear();
    bool isStillOld = false;
    size_t remaining = 0;
    for (const ModelView* const view : ModelView::Active()) {
        Known& item = known[view];
        const Seen seen{view->GetFigure(), view->Place(), view->tint, view->glow};
        if (item.frame == 0)
            item.restingFrames = RestBeforeStill; // it appears at rest, as most things do
        else if (seen != item.seen)
            item.restingFrames = 0;
        else
            ++item.restingFrames;
        item.seen = seen;
        item.frame = frame;
        const bool isStill = item.restingFrames >= RestBeforeStill && !view->IsAnimated() && view->disc == 0;
        isStillOld |= isStill != item.isStill;
        item.isStill = isStill;
        remaining += isStill;
        if (!isStill)
            moving.push_back(FigureOf(*view));
    }
    std::erase_if(known, [&](const auto& entry) {
        const bool isGone = entry.second.frame != frame;
        isStillOld |= isGone && entry.second.isStill;
        return isGone;
    });
    if (!isStillOld)
        return;
    std::vector<SceneFigure> still;
    still.reserve(remaining);
    for (const ModelView* const view : ModelView::Active())
        if (known[view].isStill)
            still.push_back(FigureOf(*view));
    scene->SetStill(still);
}

// Half a second of slow frames takes pixels away, ten seconds of very quick ones give them back.
void Painter::ChooseSharpness(double milliseconds) {
    slowFrames = milliseconds > 33 ? slowFrames + 1 : 0;
    quickFrames = milliseconds < 10 ? quickFrames + 1 : 0;
    if (slowFrames > 15 && sharpness > 0.5f) {
        sharpness -= 0.25f;
        slowFrames = 0;
    } else if (quickFrames > 600 && sharpness < 1) {
        sharpness += 0.25f;
        quickFrames = 0;
    }
}

} // namespace Engine
