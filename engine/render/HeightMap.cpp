#include "engine/render/HeightMap.h"

#include <algorithm>
#include <cmath>

namespace Engine {
namespace {

constexpr int Size = HeightMap::Size;
using Plane = std::vector<float>;

// The mean of so many texels to both sides, along rows and then along columns; three times is as good as a soft blur.
void Blur(Plane& plane, float radius) {
    const int reach = std::max(int(std::lround(radius)), 1);
    std::vector<float> line(Size);
    const auto smooth = [&](float* start, int step) {
        for (int i = 0; i < Size; ++i)
            line[size_t(i)] = start[i * step];
        const auto at = [&](int i) { return line[size_t(std::clamp(i, 0, Size - 1))]; };
        float sum = 0;
        for (int i = -reach; i <= reach; ++i)
            sum += at(i);
        for (int i = 0; i < Size; ++i) {
            start[i * step] = sum / float(2 * reach + 1);
            sum += at(i + reach + 1) - at(i - reach);
        }
    };
    for (int pass = 0; pass < 3; ++pass) {
        for (int y = 0; y < Size; ++y)
            smooth(&plane[size_t(y) * Size], 1);
        for (int x = 0; x < Size; ++x)
            smooth(&plane[size_t(x)], Size);
    }
}

} // namespace

HeightMap::HeightMap(const SceneMesh& scene) {
    // The land decides what the map covers; water reaches far beyond.
    Vector2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
    for (const auto& vertex : scene.vertices)
        if (vertex.position.y > Shore) {
            low = {std::min(low.x, vertex.position.x), std::min(low.y, vertex.position.z)};
            high = {std::max(high.x, vertex.position.x), std::max(high.y, vertex.position.z)};
        }
    if (low.x > high.x)
        low = high = {};
    width = std::max(high.x - low.x, high.y - low.y) + 6;
    corner = (low + high) * 0.5f - Vector2{width, width} * 0.5f;
    const float texelsPerMeter = Size / width;

    Plane heights(size_t(Size) * Size, Lowest);
    for (const auto* list : {&scene.solid, &scene.floors})
        for (size_t i = 0; i < list->size(); i += 3) {
            Vector3 p[3];
            for (size_t k = 0; k < 3; ++k) {
                const Vector3 at = scene.vertices[(*list)[i + k]].position;
                p[k] = {(at.x - corner.x) * texelsPerMeter - 0.5f, at.y, (at.z - corner.y) * texelsPerMeter - 0.5f};
            }
            const Vector3 a = p[1] - p[0], b = p[2] - p[0];
            const float area = a.z * b.x - a.x * b.z;
            if (area <= 1e-6f)
                continue; // seen from below or from the side
            const auto [left, right] = std::minmax({p[0].x, p[1].x, p[2].x});
            const auto [top, bottom] = std::minmax({p[0].z, p[1].z, p[2].z});
            for (int z = std::max(int(std::ceil(top)), 0); z <= std::min(int(bottom), Size - 1); ++z)
                for (int x = std::max(int(std::ceil(left)), 0); x <= std::min(int(right), Size - 1); ++x) {
                    const float dx = float(x) - p[0].x, dz = float(z) - p[0].z;
                    const float u = (dz * b.x - dx * b.z) / area, v = (a.z * dx - a.x * dz) / area;
                    if (u < 0 || v < 0 || u + v > 1)
                        continue;
                    float& height = heights[size_t(z) * Size + size_t(x)];
                    height = std::max(height, p[0].y + a.y * u + b.y * v);
                }
        }

    Plane around = heights, land = heights;
    for (float& height : around)
        height = std::min(height, 1.1f); // trees and scaffolds would stand in pools of darkness
    for (float& height : land)
        height = height > Shore ? 1 : 0;
    Blur(heights, 0.07f * texelsPerMeter);
    Blur(around, 0.3f * texelsPerMeter);
    Blur(land, 0.45f * texelsPerMeter);

    const auto byte = [](float value) { return uint8_t(std::lround(std::clamp(value, 0.0f, 1.0f) * 255)); };
    const auto height = [&](float value) { return byte((value - Lowest) / (Highest - Lowest)); };
    texels.resize(size_t(Size) * Size * 4);
    for (size_t i = 0; i < heights.size(); ++i) {
        texels[i * 4] = height(heights[i]);
        texels[i * 4 + 1] = height(around[i]);
        texels[i * 4 + 2] = byte(land[i]);
    }
}

} // namespace Engine
