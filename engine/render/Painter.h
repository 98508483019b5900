// Draws the running program: the models of its open scenes, and the interface over them.
#pragma once

#include "engine/render/GlContext.h"
#include "engine/render/InterfacePass.h"
#include "engine/render/SceneRenderer.h"

#include <unordered_map>

namespace Engine {

class ModelView;

class Painter {
public:
    explicit Painter(const GlContext& context);
    // Draws onto the bound surface or window, which must be as large as the screen. Where it takes too long, the scene
    // is drawn with fewer pixels; the interface keeps them all.
    void Draw();

private:
    // What stands still is drawn as one, and putting that together takes as long as some frames. So a model joins it
    // when it has rested for a while, and leaves it as soon as it changes.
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
        bool isStill = false;
        uint64_t frame = 0;
    };

    void DrawScene(Vector2 size);
    void Prepare(Vector2 size);
    void Gather();
    void ChooseSharpness(double milliseconds);

    std::optional<SceneRenderer> scene; // made when there is something to show
    InterfacePass interface;
    const bool isSoftware;

    std::unordered_map<const ModelView*, Known> known;
    std::vector<SceneFigure> moving;
    uint64_t frame = 0;

    float sharpness = 1;
    int slowFrames = 0, quickFrames = 0;
};

} // namespace Engine
