// Draws the running program: the models of its open scenes, and the interface over them.
#pragma once

#include "engine/render/GlContext.h"
#include "engine/render/InterfacePass.h"
#include "engine/render/SceneRenderer.h"
#include "engine/render/Sharpness.h"

#include <unordered_map>

namespace Engine {

class ModelView;

class Painter {
public:
    explicit Painter(const GlContext& context);
    // Draws onto the bound surface or window, which must be as large as the screen. Where it takes too long, the scene
    // is drawn with fewer pixels; the interface keeps them all. False while the scene isn't as sharp as it soon will
    // be.
    bool Draw();
    // The same for a picture that is kept: it takes as long as it needs, and has all its pixels.
    void DrawWhole();

private:
    // What stands still costs nothing as long as it does, but coming to it and leaving it does. So a model joins it
    // when it has rested for a while, and leaves it as soon as it changes. Where many are taken away at once, they
    // leave within some frames.
    struct Seen {
        std::shared_ptr<const Figure> figure;
        Matrix place;
        Color tint;
        float glow = 0;
        bool operator==(const Seen&) const = default;
    };
    struct Known {
        Seen seen;
        int restingFrames = 0;
        std::optional<SceneFigure> still; // what it adds to all that stands still
        uint64_t frame = 0;
    };

    bool DrawScene(Vector2 size);
    void Close();
    void WarmUp(Vector2 size);
    bool Forget(float around);
    void Gather();

    std::optional<SceneRenderer> scene; // made when there is something to show
    InterfacePass interface;
    const bool isSoftware;
    size_t warmPictures = 0; // drawn before there was anything to show
    int hiddenFrames = 0;    // in which the scene was made ready behind the curtain

    std::unordered_map<const ModelView*, Known> known;
    std::vector<SceneFigure> leaving; // they stand still, but their models are gone
    std::vector<SceneFigure> moving;
    uint64_t frame = 0;

    Sharpness sharpness;
    uint64_t timedFrame = 0; // of the frame loop
};

} // namespace Engine
