// The standing scene seen from above: how high it is around each place. Whatever lies lower than what surrounds it gets
// less light, and where the land ends the water shows its shore.
#pragma once

#include "engine/render/SceneMesh.h"

namespace Engine {

struct HeightMap {
    static constexpr int Size = 512;
    static constexpr float Lowest = -1.4f, Highest = 2.6f; // heights that a byte can tell
    static constexpr float Shore = -0.7f;                  // what lies lower is no land

    explicit HeightMap(const SceneMesh& scene);

    Vector2 corner;  // x and z of the map's first texel
    float width = 1; // of the map, in metres
    // Four bytes a texel: the height close by, the height around, the share of land around, nothing.
    std::vector<uint8_t> texels;
};

} // namespace Engine
