// Draws the diorama: soft sun shadows, darker corners, patterned floors, a shore. Give it what stands still when that
// changes, and what moves with every picture. Where the processor draws, it keeps a picture of what stands still, and
// draws only what moves and what comes into view.
#pragma once

#include "engine/render/Discs.h"
#include "engine/render/KeptPicture.h"
#include "engine/render/MovingScene.h"
#include "engine/render/UnlitPicture.h"

#include <optional>

namespace Engine {

class SceneRenderer {
public:
    // More samples a pixel make smoother edges; one is best where the processor draws.
    explicit SceneRenderer(int samples = 1);

    void SetStill(std::span<const SceneFigure> figures);
    // Does the next of the steps that lead to the first picture of a place. None of them takes long. True when there is
    // nothing left to do.
    bool Prepare(const CameraView& view, const SceneLight& light, float sharpness = 1);
    // Draws onto whatever is bound, with `view.size` pixels. The waves stand as they do after so many seconds.
    // `sharpness` below 1 draws fewer pixels and enlarges them. False as long as the picture isn't as good as it can
    // be: after a change of everything it gets there within some frames.
    bool Draw(const CameraView& view, const SceneLight& light, std::span<const SceneFigure> moving, float seconds = 0,
              float sharpness = 1);

private:
    // What falls on an unlit picture, and the shadows on the kept one.
    struct Lights {
        Lights();
        GlProgram still, moving, cast;
        Squares shadowed; // by what moves
    };

    CameraView SetView(const CameraView& given, float sharpness);
    bool MeasureHeights();
    void SoftenHeights();
    void UpdateLamps();
    void UploadHeights() const;
    bool UpdateLight(const SceneLight& light, bool hasTime);
    void Begin(const CameraView& view, float seconds);
    void DrawStill(const Rect& area, GLuint mark) const;
    void Cover(const GlProgram& program) const;
    void DrawWaves() const;
    void DrawKept() const;

    const int samples;
    SteadyView steadiness;
    FigureMeshes meshes;
    StillScene still{meshes};
    std::optional<std::vector<SceneFigure>> newStill; // to be taken over with the next picture
    std::vector<Bounds> changes;                      // boxes around what came, changed or went since the last one
    HeightMap heightMap{{-1, -1}, {1, 1}};            // the same that the graphics side has as `heights`
    // The land that the height map covers, along x and z, and what the sun looks at, along the picture's directions.
    Span heightsRoom{{-1, 0, -1}, {1, 0, 1}}, shadowsRoom{{-1, -1, -1}, {1, 1, 1}};
    Sunshine sunshine{still};
    bool areShadowsOld = true, areLampsOld = false, wasRefining = false;
    bool isPreparing = false; // what is kept can't be shown yet
    int busyFrames = 0;       // in a row, in which there was no time for what can wait

    MovingScene movingScene{meshes};
    SceneFrame frame;
    GlProgram solid, floor, water, finish;
    Discs discs;
    GlVertexArray nothing;
    ShadowMap movingShadows;
    GlTexture heights;
    std::optional<Surface> picture;
    // Where the processor draws:
    std::optional<Lights> lights;
    std::optional<UnlitPicture> unlit;
    std::optional<KeptPicture> kept;
};

} // namespace Engine
