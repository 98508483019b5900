// Draws the diorama: soft sun shadows, darker corners, patterned floors, a shore. Give it what stands still when that
// changes, and what moves with every picture. Where the processor draws, it keeps a picture of what stands still, and
// draws only what moves and what comes into view.
#pragma once

#include "engine/render/GlObjects.h"
#include "engine/render/SceneMesh.h"
#include "engine/render/Surface.h"
#include "engine/scene/CameraView.h"
#include "engine/scene/Figure.h"
#include "engine/scene/Sunlight.h"

#include <map>
#include <memory>
#include <optional>
#include <span>

namespace Engine {

// One thing in the picture.
struct SceneFigure {
    std::shared_ptr<const Figure> figure;
    Matrix place;
    Pose pose;
    Color tint;
    float glow = 0;
    float disc = 0; // the radius of the dark disc where it touches the ground
};

class SceneRenderer {
public:
    // More samples a pixel make smoother edges; one is best where the processor draws.
    explicit SceneRenderer(int samples = 1);

    void SetStill(std::span<const SceneFigure> figures);
    // Draws onto whatever is bound, with `view.size` pixels. The waves stand as they do after so many seconds.
    // `sharpness` below 1 draws fewer pixels and enlarges them.
    void Draw(const CameraView& view, const SceneLight& light, std::span<const SceneFigure> moving, float seconds = 0,
              float sharpness = 1);

private:
    // A mesh on the graphics side.
    struct Batch {
        void Set(const SceneMesh& mesh, GLenum usage);
        void Draw(size_t first, size_t end) const;

        GlVertexArray array;
        GlBuffer vertices, triangles;
        // Corners: those that cast shadows, with them those without a pattern, then floors, then water.
        size_t casting = 0, solid = 0, floors = 0, all = 0;
    };

    const FigureMesh& MeshOf(const std::shared_ptr<const Figure>& figure);
    void BuildStill();
    void BuildMoving(std::span<const SceneFigure> moving, const CameraView& view, const SceneLight& light);
    void SendFrame(const CameraView& view, const SceneLight& light, Vector2 pixels, float seconds);
    void DrawShadows(const Batch& batch, GLuint target) const;
    void DrawStill(const Rect& area) const;
    void KeepStill(const CameraView& view, const SceneLight& light);
    void DrawKept() const;
    void DrawDiscs(std::span<const SceneFigure> moving, float lampPower);

    const int samples;
    std::map<std::pair<std::shared_ptr<const Figure>, float>, FigureMesh> meshes;
    std::vector<SceneFigure> still;
    float detail = 0; // pixels a metre that the meshes are made for
    bool stillIsOld = true, keptIsOld = true;
    SceneLight stillLight; // in which its shadows fall
    Vector3 low, high;     // all but the sea lies between, in the picture's directions: right, up, away
    Vector3 heightsPlace;  // the corner of the map of heights, and its share that is a metre

    SceneMesh scratch;
    Batch stillBatch, movingBatch;
    std::vector<SceneMesh::Patch> solidPatches, floorPatches;
    std::vector<Rect> casts; // where what moves throws its shadow, in metres of the picture
    GlProgram solid, floor, shadow, cast, disc, finish;
    GlBuffer frame, discs;
    GlVertexArray discArray, nothing;
    GlTexture stillShadows, movingShadows, heights;
    GlFramebuffer stillShadowsTarget, movingShadowsTarget;
    std::optional<Surface> picture;
    std::optional<Surface> kept, spare; // what stands still, in the sun and without it
    CameraView keptView;
};

} // namespace Engine
