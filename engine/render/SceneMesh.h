// Many figures as one mesh in the world, laid out as the graphics side reads it.
#pragma once

#include "engine/scene/CameraView.h"
#include "engine/scene/FigureMesh.h"

#include <cstdint>
#include <vector>

namespace Engine {

constexpr float ViewDepth = 80; // metres that are seen before and behind the picture's middle

// Metres to the right and up in the picture, seen from the world's origin.
constexpr Vector2 Across(Vector3 place) {
    return {Dot(place, CameraView::Right), Dot(place, CameraView::Up)};
}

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

    void Clear();
    void Add(const FigureMesh& mesh, const Pose& pose, Matrix place, Color tint = {}, float glow = 0,
             bool withShadow = true);
    // Only what throws its shadow.
    void AddShadow(const FigureMesh& mesh, const Pose& pose, const Matrix& place);
    // Puts the triangles of one of the lists that are nearer to the camera first, so that less is drawn in vain.
    void SortByDistance(std::vector<uint32_t>& corners) const;
};

} // namespace Engine
