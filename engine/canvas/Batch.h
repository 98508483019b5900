// Everything the interface shows in one frame, as one list of quads, from back to front.
#pragma once

#include "engine/canvas/Atlas.h"
#include "engine/runtime/Geometry.h"

#include <cstdint>
#include <vector>

namespace Engine {

// A colour in four bytes, not multiplied by its opacity.
struct Tint {
    uint8_t r = 255, g = 255, b = 255, a = 255;

    Tint() = default;
    Tint(const Color& color);
    operator Color() const { return Color{float(r), float(g), float(b), float(a)} * (1 / 255.0f); }
    bool operator==(const Tint&) const = default;
};

enum class VertexKind : int16_t { Shape, Picture };

// As the shader reads it. The numbers behind the colours are the same for all corners of a quad, in 1/8 of a pixel.
struct Vertex {
    Vector2
        position; // in a mesh: units from the upper left corner of its rectangle; in the batch: pixels of the screen
    Vector2 uv;   // pixels of the atlas; in shapes, pixels from the shape's middle
    Tint color, line;
    int16_t halfWidth = 0, halfHeight = 0, topRadius = 0, bottomRadius = 0;
    int16_t lineWidth = 0, softness = 0;
    VertexKind kind = VertexKind::Shape;
    int16_t grey = 0; // 0 to 8: how far the colour has faded to grey
};
static_assert(sizeof(Vertex) == 40);

// Four corners a quad, clockwise from the upper left. A triangle is a quad that repeats its last corner.
using Mesh = std::vector<Vertex>;

// A place, size and turn on the plane: from one rectangle's units to another's, or to pixels.
struct Placement {
    Vector2 right{1, 0}, down{0, 1}, origin;

    Vector2 operator*(Vector2 p) const { return right * p.x + down * p.y + origin; }
    Vector2 Direction(Vector2 d) const { return right * d.x + down * d.y; }
    Placement operator*(const Placement& inner) const {
        return {Direction(inner.right), Direction(inner.down), *this * inner.origin};
    }
    Placement Inverse() const;
    // Whether nothing is left of whatever is placed so.
    bool IsFlat() const { return right.x * down.y == right.y * down.x; }
    // The smallest upright rectangle around what becomes of the given one.
    Rect Bounds(const Rect& rect) const;
};

// How a mesh comes into the batch.
struct Appearance {
    Placement place;
    float alpha = 1, grey = 0;
    const Rect* clip = nullptr; // pixels; what lies outside is cut off
};

class Batch {
public:
    void Clear() { vertices.clear(); }
    void Add(const Mesh& mesh, const Appearance& appearance);

    const std::vector<Vertex>& Vertices() const { return vertices; }
    size_t Quads() const { return vertices.size() / 4; }

private:
    void AddClipped(const Vertex (&quad)[4], const Rect& clip);

    std::vector<Vertex> vertices;
};

} // namespace Engine
