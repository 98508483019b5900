#include "engine/render/Painter.h"

#include "engine/canvas/Interface.h"
#include "engine/canvas/Look.h"
#include "engine/device/Screen.h"
#include "engine/runtime/Program.h"
#include "engine/scene/Camera.h"
#include "engine/scene/Curtain.h"
#include "engine/scene/ModelView.h"
#include "engine/scene/Scene.h"

#include <chrono>

namespace Engine {
namespace {

constexpr int RestBeforeStill = 10; // frames
// Models come to what stands still from one corner at a time, so that a new room doesn't stop the game.
constexpr float Corner = 2; // metres around the first of them

void Clear(Vector2 size) {
    glViewport(0, 0, GLsizei(size.x), GLsizei(size.y));
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
}

SceneFigure FigureOf(const ModelView& view) {
    return {view.GetFigure(), view.Place(), view.CurrentPose(), view.tint, view.glow, view.disc};
}

} // namespace

Painter::Painter(const GlContext& context) : isSoftware(context.IsSoftware()) {}

bool Painter::Draw() {
    const Vector2 size = Program::Part<Screen>().Size();
    const bool isSharp = DrawScene(size);
    const Batch& batch = Interface::Current().Draw();
    interface.Draw(batch, Program::Part<Look>().atlas, int(size.x), int(size.y));
    return isSharp;
}

bool Painter::DrawScene(Vector2 size) {
    const Camera* const camera = Scenes::Current().FindFirst<Camera>();
    if (!camera) {
        if (warmPictures < 2 && frame++ > 0) // the first picture of a loading screen shall not wait
            WarmUp(size);
        Clear(size);
        return true;
    }
    if (!scene)
        scene.emplace(isSoftware ? 1 : 4);
    Gather();
    const Sunlight* const sunlight = Scenes::Current().FindFirst<Sunlight>();
    if (Curtain& curtain = Program::Part<Curtain>(); curtain.isDown) {
        curtain.isSceneReady =
            scene->Prepare(camera->View(size), sunlight ? sunlight->light : SceneLight(), sharpness.Value());
        Clear(size);
        return curtain.isSceneReady;
    }
    const auto start = std::chrono::steady_clock::now();
    const bool isSharp = scene->Draw(camera->View(size), sunlight ? sunlight->light : SceneLight(), moving,
                                     float(FrameLoop::Current().Now(Clock::Scaled)), sharpness.Value());
    // Who draws several pictures of one frame has time.
    if (isSoftware && std::exchange(timedFrame, FrameLoop::Current().Frame()) != FrameLoop::Current().Frame()) {
        glFinish();
        sharpness.Note(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
    }
    return isSharp;
}

// Shaders are finished when something is first drawn with them, which takes as long as many frames. So they draw a
// small scene that nobody sees, step by step.
void Painter::WarmUp(Vector2 size) {
    const auto figure = std::make_shared<Figure>();
    figure->joints.push_back({"", -1, {}, {}, {}, {1, 1, 1}});
    for (const Pattern pattern : {Pattern::None, Pattern::Lawn, Pattern::Water})
        figure->parts.push_back(
            {{Solid::Kind::Box, {1, 1, 1}, 0, 0, {1, 1}, Anchor::Base}, 0, {}, {}, 0, pattern, true});
    const SceneFigure box{figure, {}, figure->PoseOf(), {}, 0, 1};
    if (!scene) {
        scene.emplace(isSoftware ? 1 : 4);
        scene->SetStill({&box, 1});
    } else if (scene->Prepare({.size = size}, {})) {
        if (warmPictures == 1)
            scene->SetStill({});
        scene->Draw({.size = size}, {}, {&box, warmPictures}); // nothing moves in the first one: half of the shaders
        ++warmPictures;
    }
}

void Painter::Gather() {
    ++frame;
    const std::vector<ModelView*>& views = ModelView::Active();
    size_t newcomers = 0;
    for (const ModelView* const view : views) {
        Known& item = known[view];
        newcomers += item.frame == 0;
        const Seen seen{view->GetFigure(), view->Place(), view->tint, view->glow};
        item.restingFrames = seen == item.seen ? item.restingFrames + 1 : 0;
        item.seen = seen;
        item.frame = frame;
    }
    bool isStillOld = false;
    std::erase_if(known, [&](const auto& entry) {
        const bool isGone = entry.second.frame != frame;
        isStillOld |= isGone && entry.second.isStill;
        return isGone;
    });

    // Where most of it is new, a place has opened, and all that doesn't move by itself stands from the beginning.
    const bool isOpening = 2 * newcomers > views.size();
    const bool isSeen = !Program::Part<Curtain>().isDown;
    std::optional<Vector3> corner;
    const auto joins = [&](const Vector3& place) {
        return !isSeen || (place - *(corner ? corner : corner = place)).Length() < Corner;
    };
    moving.clear();
    for (const ModelView* const view : views) {
        Known& item = known[view];
        const bool mayStand = !view->IsAnimated() && view->disc == 0;
        const bool isRested = item.isStill ? item.restingFrames > 0 : item.restingFrames >= RestBeforeStill;
        const bool isStill = mayStand && (isOpening || (isRested && (item.isStill || joins(item.seen.place.at))));
        isStillOld |= isStill != item.isStill;
        item.isStill = isStill;
        if (!isStill)
            moving.push_back(FigureOf(*view));
    }
    if (!isStillOld)
        return;
    std::vector<SceneFigure> still;
    still.reserve(views.size() - moving.size());
    for (const ModelView* const view : views)
        if (known[view].isStill)
            still.push_back(FigureOf(*view));
    scene->SetStill(still);
}

} // namespace Engine
