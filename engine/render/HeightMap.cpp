#include "engine/render/HeightMap.h"

#include <algorithm>
#include <cmath>
#include <functional>

namespace Engine {
namespace {

constexpr int Size = HeightMap::Size;
using Plane = std::vector<float>;

// The mean of so many texels above and below. Whole rows are added at once, which is far quicker than by columns.
void BlurDown(Plane& plane, int reach) {
    const auto row = [&](int y) { return &plane[size_t(std::clamp(y, 0, Size - 1)) * Size]; };
    Plane result(plane.size());
    std::vector<float> sum(Size);
    for (int y = -reach; y <= reach; ++y)
        std::transform(sum.begin(), sum.end(), row(y), sum.begin(), std::plus());
    const float share = 1 / float(2 * reach + 1);
    for (int y = 0; y < Size; ++y) {
        // No two of these overlap, so that the compiler may take several columns at once.
        const float* const __restrict next = row(y + reach + 1), * const __restrict last = row(y - reach);
        float* const __restrict to = &result[size_t(y) * Size], * const __restrict now = sum.data();
        for (size_t x = 0; x < Size; ++x) {
            to[x] = now[x] * share;
            now[x] += next[x] - last[x];
        }
    }
    plane.swap(result);
}

// Rows become columns; in small blocks that fit the processor's cache.
void Transpose(Plane& plane) {
    constexpr size_t Block = 32;
    for (size_t top = 0; top < Size; top += Block)
        for (size_t left = top; left < Size; left += Block)
            for (size_t y = top; y < top + Block; ++y)
                for (size_t x = std::max(left, y + 1); x < left + Block; ++x)
                    std::swap(plane[y * Size + x], plane[x * Size + y]);
}

// Three plain means in a row are as good as a soft blur.
void Blur(Plane& plane, float radius) {
    const int reach = std::max(int(std::lround(radius)), 1);
    for (int direction = 0; direction < 2; ++direction) {
        for (int pass = 0; pass < 3; ++pass)
            BlurDown(plane, reach);
        Transpose(plane);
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
    for (const auto* list : {&scene.solid, &scene.floors, &scene.water})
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
            const auto [top, bottom] = std::minmax({p[0].z, p[1].z, p[2].z});
            for (int z = std::max(int(std::ceil(top)), 0); z <= std::min(int(bottom), Size - 1); ++z) {
                // Along a row the shares of the three corners change evenly; inside, none is below 0.
                const float dz = float(z) - p[0].z;
                const Vector2 u{(dz * b.x + p[0].x * b.z) / area, -b.z / area};
                const Vector2 v{-(a.x * dz + a.z * p[0].x) / area, a.z / area};
                float from = 0, to = Size - 1;
                for (const Vector2 share : {u, v, Vector2{1 - u.x - v.x, -u.y - v.y}}) {
                    if (share.y > 0)
                        from = std::max(from, -share.x / share.y);
                    else if (share.y < 0)
                        to = std::min(to, -share.x / share.y);
                    else if (share.x < 0)
                        to = -1;
                }
                for (int x = int(std::ceil(from)); x <= int(std::floor(to)); ++x) {
                    float& height = heights[size_t(z) * Size + size_t(x)];
                    height = std::max(height, p[0].y + a.y * (u.x + u.y * float(x)) + b.y * (v.x + v.y * float(x)));
                }
            }
        }

    Plane around = heights, land = heights;
    for (float& height : around)
        height = std::min(height, 1.1f); // trees and scaffolds would stand in pools of darkness
    for (float& height : land)
        height = height > Shore ? 1 : 0;
    Blur(heights, 0.07f * texelsPerMeter);
    Blur(around, 0.3f * texelsPerMeter);
    Blur(land, 0.9f * texelsPerMeter);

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
