/*
 * Collects the quads of a frame in pixels of the screen. Add() places each quad of a mesh, fades
 * it and, if there is a clip, hands it to AddClipped(), which keeps it whole, drops it or cuts it.
 * Whatever comes out is again four vertices a quad, which Quads() relies on. The order of the
 * calls is the order of the list, so what is added later lies in front.
 */
#include "engine/canvas/Batch.h"

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {

Tint Mix(Tint a, Tint b, float t) {
    const auto byte = [t](uint8_t from, uint8_t to) {
        return uint8_t(std::lround(float(from) + (float(to) - float(from)) * t));
    };
    Tint mixed;
    mixed.r = byte(a.r, b.r), mixed.g = byte(a.g, b.g), mixed.b = byte(a.b, b.b), mixed.a = byte(a.a, b.a);
    return mixed;
}

// Sizes, radii, kind and grey are the same at all corners of a quad, so they come from `a`
// unmixed.
Vertex Mix(const Vertex& a, const Vertex& b, float t) {
    Vertex mixed = a;
    mixed.position = Mix(a.position, b.position, t);
    mixed.uv = Mix(a.uv, b.uv, t);
    mixed.color = Mix(a.color, b.color, t);
    mixed.line = Mix(a.line, b.line, t);
    return mixed;
}

} // namespace

Tint::Tint(const Color& color) {
    const auto byte = [](float part) { return uint8_t(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f); };
    r = byte(color.r), g = byte(color.g), b = byte(color.b), a = byte(color.a);
}

// A flat placement has no inverse, as its area is 0 and would be divided by. It gets one that
// takes every point to 0, 0. Otherwise going there and back leads to the same point: twice the
// size with the origin at 10, 0 becomes half the size with the origin at -5, 0.
Placement Placement::Inverse() const {
    if (IsFlat())
        return {{0, 0}, {0, 0}, {0, 0}};
    const float area = right.x * down.y - right.y * down.x;
    Placement inverse{Vector2{down.y, -right.y} / area, Vector2{-down.x, right.x} / area, {}};
    inverse.origin = -inverse.Direction(origin);
    return inverse;
}

Rect Placement::Bounds(const Rect& rect) const {
    // All four corners are needed, since after a turn any of them may be the outermost one.
    const Vector2 corners[] = {*this * rect.Min(), *this * Vector2{rect.x + rect.width, rect.y}, *this * rect.Max(),
                               *this * Vector2{rect.x, rect.y + rect.height}};
    Vector2 low = corners[0], high = corners[0];
    for (const Vector2 corner : corners) {
        low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
        high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

void Batch::Add(const Mesh& mesh, const Appearance& appearance) {
    if (appearance.alpha < 1 / 512.0f)
        return;
    const Placement place = appearance.place;
    // From 0 to 256 rather than 255, so that the shift by 8 leaves a full opacity as it is: 255 *
    // 256 >> 8 is 255, and at one half 255 * 128 >> 8 is 127.
    const auto alpha = uint32_t(std::min(appearance.alpha, 1.0f) * 256);
    const auto grey = int16_t(std::lround(appearance.grey * 8));
    vertices.reserve(std::max(vertices.capacity(), vertices.size() + mesh.size()));
    for (size_t i = 0; i + 4 <= mesh.size(); i += 4) {
        Vertex quad[4] = {mesh[i], mesh[i + 1], mesh[i + 2], mesh[i + 3]};
        for (Vertex& vertex : quad) {
            vertex.position = place * vertex.position;
            vertex.color.a = uint8_t(vertex.color.a * alpha >> 8);
            vertex.line.a = uint8_t(vertex.line.a * alpha >> 8);
            vertex.grey = grey;
        }
        if (appearance.clip)
            AddClipped(quad, *appearance.clip);
        else
            vertices.insert(vertices.end(), quad, quad + 4);
    }
}

void Batch::AddClipped(const Vertex (&quad)[4], const Rect& clip) {
    // The signed distance of a corner to each edge of the clip: inside is positive.
    const auto inside = [&](const Vertex& vertex, int edge) {
        const Vector2 p = vertex.position;
        return edge == 0   ? p.x - clip.x
               : edge == 1 ? clip.x + clip.width - p.x
               : edge == 2 ? p.y - clip.y
                           : clip.y + clip.height - p.y;
    };
    // Most quads lie wholly inside or outside.
    bool isInside = true;
    // A quad with all its corners beyond the same edge cannot reach into the clip. One whose
    // corners lie beyond different edges may still cross it, and goes on to be cut.
    for (int edge = 0; edge < 4; edge++) {
        int corners = 0;
        for (const Vertex& vertex : quad)
            corners += inside(vertex, edge) >= 0;
        if (!corners)
            return;
        isInside &= corners == 4;
    }
    if (isInside) {
        vertices.insert(vertices.end(), quad, quad + 4);
        return;
    }
    // Cuts along one edge after the other, each time going on with what the last cut left. A
    // convex quad gains at most one corner at each edge, hence room for 4 + 4.
    Vertex corners[8], cut[8];
    size_t count = 4;
    std::copy_n(quad, 4, corners);
    for (int edge = 0; edge < 4; edge++) {
        size_t kept = 0;
        for (size_t i = 0; i < count; i++) {
            const Vertex &a = corners[i], &b = corners[(i + 1) % count];
            const float da = inside(a, edge), db = inside(b, edge);
            if (da >= 0)
                cut[kept++] = a;
            // The side from a to b crosses the edge, so a new corner goes where the distance is 0.
            // With da = 3 and db = -1 that is 3 / 4 of the way. The signs differ, so the divisor
            // is never 0.
            if ((da >= 0) != (db >= 0) && kept < std::size(cut))
                cut[kept++] = Mix(a, b, da / (da - db));
        }
        if (kept < 3)
            return;
        count = kept;
        std::copy_n(cut, count, corners);
    }
    // Splits the shape into quads that all start at corner 0. Five corners give 0 1 2 3 and 0 3 4
    // 4, where the repeated last corner makes a triangle.
    for (size_t i = 1; i + 1 < count; i += 2)
        for (const size_t corner : {size_t(0), i, i + 1, std::min(i + 2, count - 1)})
            vertices.push_back(corners[corner]);
}

} // namespace Engine
