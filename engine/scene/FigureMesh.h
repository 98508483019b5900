// The surface of a figure in triangles. Computed on the processor, so that it is there without a display too.
#pragma once

#include "engine/scene/Figure.h"

#include <array>
#include <cstdint>
#include <vector>

namespace Engine {

struct FigureMesh {
    struct Vertex {
        Vector3 position, normal; // seen from its joint
        uint16_t joint;
        uint8_t glow;
        uint8_t pattern;
        uint32_t color; // 0xBBGGRR, a little darker towards the bottom of its part
    };
    static constexpr uint8_t Evening = 255;   // a pattern: its glow waits for the lamps
    using Triangle = std::array<uint32_t, 3>; // counterclockwise seen from outside

    // The finer the more pixels a metre has. Parts that would be smaller than a few pixels are left out.
    FigureMesh(const Figure& figure, float pixelsPerMeter);

    std::vector<Vertex> vertices;
    std::vector<Triangle> triangles; // those that cast a shadow, then those that don't, then floors with a pattern
    size_t casting = 0, plain = 0;   // so many cast a shadow; so many have no pattern
    float reach = 0;                 // from the figure's place to its farthest point, at rest
};

} // namespace Engine
