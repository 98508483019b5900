// Many figures as one mesh in the world, laid out as the graphics side reads it.
#pragma once

#include "engine/scene/FigureMesh.h"

#include <cstdint>
#include <vector>

namespace Engine {

struct SceneMesh {
    struct Vertex {
        Vector3 position;
        int8_t normal[3];
        uint8_t glow;
        uint8_t color[3];
        uint8_t pattern;
    };
    static_assert(sizeof(Vertex) == 20);

    std::vector<Vertex> vertices;
    // Corners of triangles: all that cast a shadow; those that the camera can see, floors with a pattern and water
    // apart.
    std::vector<uint32_t> casting, solid, floors, water;

    // Triangles that lie together in the picture, so that a part of it can be drawn alone.
    struct Patch {
        Rect area;           // in metres to the right and up from the world's origin
        size_t first, count; // corners
    };

    void Clear();
    void Add(const FigureMesh& mesh, const Pose& pose, const Matrix& place, Color tint = {}, float glow = 0);
    // Sorts one of the lists by patches, and in each puts what is nearer to the camera first, so that less is drawn in
    // vain.
    std::vector<Patch> SortIntoPatches(std::vector<uint32_t>& corners) const;
};

} // namespace Engine
