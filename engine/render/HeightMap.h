// The standing scene seen from above: how high it is around each place. Whatever lies lower than what surrounds it gets
// less light, and where the land ends the water shows its shore.
#pragma once

#include "engine/render/SceneMesh.h"

#include <span>

namespace Engine {

class HeightMap {
public:
    static constexpr int Size = 512;
    static constexpr float Lowest = -1.4f, Highest = 2.6f; // heights that a byte can tell
    static constexpr float Shore = -0.7f;                  // what lies lower is no land

    // Lies over all land between these x and z, with some water around it. Empty until it is updated.
    HeightMap(Vector2 low, Vector2 high);
    // Looks anew at what lies between these x and z. The scene is all that reaches there.
    void Update(std::span<const SceneMesh* const> scene, Vector2 low, Vector2 high);

    Vector2 Corner() const { return corner; } // x and z of the map's first texel
    float Width() const { return width; }     // in metres
    // Four bytes a texel: the height close by, the height around, the share of land around, nothing.
    const std::vector<uint8_t>& Texels() const { return texels; }

private:
    // Texels from the first up to the end.
    struct Part {
        int x, z, endX, endZ;
    };
    static Part Around(Part part, int texels);
    void Measure(const SceneMesh& scene, const Part& part);
    void Soften(size_t layer, const Part& changed);

    Vector2 corner;
    float width;
    std::vector<float> heights;
    std::vector<uint8_t> texels;
};

} // namespace Engine
