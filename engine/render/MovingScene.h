// All that moves in a picture, and its shadows.
#pragma once

#include "engine/render/HeightMap.h"
#include "engine/render/Squares.h"
#include "engine/render/StillScene.h"

namespace Engine {

class MovingScene {
public:
    explicit MovingScene(FigureMeshes& meshes) : meshes(meshes) {}

    // Takes what can be seen from there, or throws its shadow there. `fall` is the way of a shadow from a height of one
    // metre. The squares, if given, learn where in the picture the shadows fall.
    void Set(std::span<const SceneFigure> figures, const CameraView& view, Vector3 fall, const HeightMap& heights,
             Squares* shadowed);
    void Draw(SceneBatch::Part part) const { batch.Draw(part); }
    void DrawCasting() const { castingBatch.Draw(SceneBatch::Part::Casting); }

private:
    FigureMeshes& meshes;
    SceneMesh mesh, castingMesh; // kept for their memory
    SceneBatch batch, castingBatch;
};

} // namespace Engine
