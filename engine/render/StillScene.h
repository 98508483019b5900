// All that stands still. It is put together in cells of some metres, so that whatever comes, changes or goes costs no
// more than the cells where it stands.
#pragma once

#include "engine/render/FigureMeshes.h"
#include "engine/render/SceneBatch.h"

#include <limits>
#include <map>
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

    bool operator==(const SceneFigure&) const = default;
};

// A box that can be empty.
struct Span {
    Vector3 low{1e9f, 1e9f, 1e9f}, high{-1e9f, -1e9f, -1e9f};

    bool IsEmpty() const { return low.x > high.x; }
    bool Contains(const Span& other) const;
    void Add(Vector3 place);
    void Add(const Span& other);
    Span Grown(Vector3 by) const { return {low - by, high + by}; }
    bool operator==(const Span&) const = default;
};

class StillScene {
public:
    using Place = std::pair<int, int>; // row and column in the picture
    struct Cell {
        std::vector<SceneFigure> figures;
        SceneMesh mesh;
        SceneBatch batch;
        Rect area;          // in metres of the picture
        Bounds all;         // along the world's axes
        Span land;          // the same without what lies in the water
        Span landInPicture; // to the right, up and away from the viewer
        float detail = 0;
    };

    explicit StillScene(FigureMeshes& meshes) : meshes(meshes) {}
    StillScene(const StillScene&) = delete; // others refer to it

    // Takes over what stands from now on, in up to so many cells that differ. Tells what boxes hold everything that
    // came, changed or went; none when nothing did.
    std::vector<Bounds> Set(std::span<const SceneFigure> figures, size_t count = std::numeric_limits<size_t>::max());
    // Puts up to so many cells together anew whose figures have other meshes by now. False when there was nothing to
    // do.
    bool Refine(int count);
    // Those nearer to the viewer first.
    const auto& Cells() const { return cells; }

private:
    void Build(Cell& cell);

    FigureMeshes& meshes;
    std::map<Place, Cell> cells;
};

} // namespace Engine
