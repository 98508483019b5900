#include "engine/scene/FigureMesh.h"

#include <algorithm>
#include <cmath>

namespace Engine {
namespace {

// Every shape is one outline seen from above, drawn up along one profile. A point of it belongs to a corner `k` of the
// shape's box, lies in the direction `c` of a wider corner in plan, and in the direction `d` of its rounded edge:
//     point = k * (half - R) + c * (R - r) + d * r
// with r the radius of the edges and R that of the corners in plan (for cylinders, balls and rings: half the width).
struct OutlinePoint {
    Vector2 k, c;
};
struct ProfilePoint {
    float k;
    float angle; // of d against the horizontal
    bool single; // the whole outline meets in one point here
};

struct Measures {
    Vector3 half, edge, corner;
};

constexpr float Smallest = 2.6f; // pixels; smaller balls only flicker
constexpr float Narrowest = 1;   // pixels; less round edges look sharp, and sharp boxes have a fifth of the triangles
constexpr float Speck = 2.75f;   // pixels; of balls with a smaller radius nobody sees more than their outline

int StepsRound(float radiusInPixels) {
    return std::clamp(int(2.4f * std::sqrt(radiusInPixels)) + 1, 5, 48);
}
int StepsOfEdge(float radiusInPixels) {
    return std::clamp(int(0.8f * std::sqrt(radiusInPixels) + 0.3f), 1, 6);
}

Measures Measure(const Solid& shape) {
    const Vector3 half = shape.size * 0.5f;
    const auto upTo = [](float radius, Vector3 limit) {
        return Vector3{std::min(radius, limit.x), std::min(radius, limit.y), std::min(radius, limit.z)};
    };
    switch (shape.kind) {
    case Solid::Kind::Box: {
        const Vector3 edge = upTo(shape.round, half);
        return {half, edge, upTo(std::max({shape.corner, edge.x, edge.z}), half)};
    }
    case Solid::Kind::Cylinder:
        return {half, upTo(shape.round, half), half};
    case Solid::Kind::Ball:
        return {half, half, half};
    case Solid::Kind::Ring:
        break;
    }
    return {half, {half.y, half.y, half.y}, half};
}

class PartMesher {
public:
    PartMesher(FigureMesh& mesh, const Figure::Part& part, float pixelsPerMeter)
        : mesh(mesh), part(part), shape(part.shape), measures(Measure(part.shape)),
          scale(pixelsPerMeter * std::max({part.place.x.Length(), part.place.y.Length(), part.place.z.Length()})) {}

    void Add(std::vector<FigureMesh::Triangle>& triangles) {
        const Vector3 pixels = shape.size * scale;
        if (shape.kind == Solid::Kind::Ball && std::max({pixels.x, pixels.y, pixels.z}) < Smallest)
            return;
        Sharpen();
        MakeOutline();
        MakeProfile();
        MakeVertices();
        MakeTriangles(triangles);
    }

private:
    bool IsBox() const { return shape.kind == Solid::Kind::Box; }

    // Leaves out roundness that nobody sees.
    void Sharpen() {
        const auto isNarrow = [&](Vector3 radius) {
            return std::max({radius.x, radius.y, radius.z}) * scale < Narrowest;
        };
        if ((IsBox() || shape.kind == Solid::Kind::Cylinder) && isNarrow(measures.edge))
            measures.edge = {};
        if (IsBox() && isNarrow(measures.corner))
            measures.corner = {};
    }

    void MakeOutline() {
        if (IsBox()) {
            // A sharp corner has two points: one looks along x, the other along z.
            sharp = measures.corner.x <= measures.edge.x;
            const int steps = sharp ? 1 : std::max(StepsRound(measures.corner.x * scale) / 4, 1);
            constexpr Vector2 corners[] = {{1, 1}, {-1, 1}, {-1, -1}, {1, -1}};
            for (int corner = 0; corner < 4; ++corner)
                for (int i = 0; i <= steps; ++i) {
                    const float angle = (float(corner) + float(i) / float(steps)) * Pi / 2;
                    outline.push_back({corners[corner], {std::cos(angle), std::sin(angle)}});
                }
            return;
        }
        const int steps = StepsRound(std::max(measures.half.x, measures.half.z) * scale);
        for (int i = 0; i < steps; ++i) {
            const float angle = float(i) / float(steps) * 2 * Pi;
            outline.push_back({{0, 0}, {std::cos(angle), std::sin(angle)}});
        }
    }

    void MakeProfile() {
        const float edge = std::max({measures.edge.x, measures.edge.y, measures.edge.z}) * scale;
        if (shape.kind == Solid::Kind::Ring) {
            const int steps = std::clamp(StepsRound(edge), 5, 12);
            for (int i = 0; i <= steps; ++i)
                profile.push_back({0, float(i) / float(steps) * 2 * Pi, false});
            return;
        }
        const bool ball = shape.kind == Solid::Kind::Ball;
        const int steps = !ball ? StepsOfEdge(edge) : edge < Speck ? 1 : std::clamp(StepsRound(edge) / 4, 2, 8);
        // A cap that has shrunk to a point; so it is with balls and with cylinders as round as they can be.
        const bool points = !IsBox() && measures.edge.x >= measures.half.x;
        for (int i = 0; i <= steps; ++i)
            profile.push_back({-1, (float(i) / float(steps) - 1) * Pi / 2, points && i == 0});
        for (int i = ball ? 1 : 0; i <= steps; ++i)
            profile.push_back({1, float(i) / float(steps) * Pi / 2, points && i == steps});
    }

    // How many points the outline has at this height: a flat end of a box needs one a corner.
    size_t Count(const ProfilePoint& at) const {
        return at.single ? 1 : sharp && IsFlat(at) ? outline.size() / 2 : outline.size();
    }
    static bool IsFlat(const ProfilePoint& at) { return std::abs(std::abs(at.angle) - Pi / 2) < 0.001f; }

    void MakeVertices() {
        const Matrix normals = part.place.ForNormals();
        const Vector3 wide = measures.half - measures.corner, plan = measures.corner - measures.edge;
        const float height = measures.half.y * 2, bottom = -0.5f * float(shape.anchor) * height;
        for (const ProfilePoint& level : profile) {
            starts.push_back(uint32_t(mesh.vertices.size()));
            const size_t count = Count(level);
            const float flat =
                IsFlat(level) && !level.single && shape.kind != Solid::Kind::Ring ? 0 : std::cos(level.angle);
            const float up = std::sin(level.angle);
            for (size_t i = 0; i < count; ++i) {
                const OutlinePoint& point = outline[i * (outline.size() / count)];
                const Vector3 d{point.c.x * flat, up, point.c.y * flat};
                const float y = level.k * (measures.half.y - measures.edge.y) + up * measures.edge.y;
                const float part01 = height > 0 ? y / height + 0.5f : 0;
                const Vector2 taper = Mix(Vector2{1, 1}, shape.taper, part01);
                const Vector3 full{point.k.x * wide.x + point.c.x * plan.x + d.x * measures.edge.x, 0,
                                   point.k.y * wide.z + point.c.y * plan.z + d.z * measures.edge.z};
                const Vector3 position{full.x * taper.x, bottom + part01 * height, full.z * taper.y};
                // The taper slants the surface; at a tip it would have no width at all.
                const Vector3 round{d.x / std::max(measures.edge.x, 1e-4f), d.y / std::max(measures.edge.y, 1e-4f),
                                    d.z / std::max(measures.edge.z, 1e-4f)};
                const Vector3 straight = round.Normalized();
                const Vector2 width{std::max(taper.x, 0.05f), std::max(taper.y, 0.05f)};
                const Vector2 slope = (shape.taper - Vector2{1, 1}) / std::max(height, 1e-4f);
                const Vector3 normal{straight.x / width.x,
                                     straight.y - slope.x * full.x * straight.x / width.x -
                                         slope.y * full.z * straight.z / width.y,
                                     straight.z / width.y};
                mesh.vertices.push_back({part.place.Point(position), normals.Direction(normal).Normalized(),
                                         uint16_t(part.joint), GlowByte(), PatternByte(), ColorAt(part01)});
            }
        }
    }

    uint8_t GlowByte() const { return uint8_t(std::clamp(std::max(part.glow, part.evening), 0.0f, 1.0f) * 255); }
    uint8_t PatternByte() const { return part.evening > 0 ? FigureMesh::Evening : uint8_t(part.pattern); }

    uint32_t ColorAt(float height) const {
        const Color shade =
            part.color * (part.pattern == Pattern::None ? 0.89f + 0.11f * std::clamp(height, 0.0f, 1.0f) : 1);
        const auto byte = [](float value) { return uint32_t(std::lround(std::clamp(value, 0.0f, 1.0f) * 255)); };
        return byte(shade.r) | byte(shade.g) << 8 | byte(shade.b) << 16;
    }

    void MakeTriangles(std::vector<FigureMesh::Triangle>& triangles) const {
        const auto at = [&](uint32_t corner) { return mesh.vertices[corner].position; };
        const auto add = [&](uint32_t a, uint32_t b, uint32_t c) {
            if (at(a) != at(b) && at(b) != at(c) && at(c) != at(a))
                triangles.push_back({a, b, c});
        };
        for (size_t level = 0; level + 1 < profile.size(); ++level)
            for (size_t i = 0; i < outline.size(); ++i) {
                const size_t next = (i + 1) % outline.size();
                const uint32_t a = At(level, next), b = At(level, i), c = At(level + 1, i), d = At(level + 1, next);
                add(a, b, c);
                add(a, c, d);
            }
        if (shape.kind == Solid::Kind::Ring)
            return;
        for (const size_t end : {size_t(0), profile.size() - 1})
            for (uint32_t i = 1; i + 1 < Count(profile[end]); ++i) {
                const uint32_t first = starts[end], a = first + i, b = first + i + 1;
                end ? add(first, b, a) : add(first, a, b);
            }
    }

    uint32_t At(size_t level, size_t point) const {
        return starts[level] + uint32_t(point * Count(profile[level]) / outline.size());
    }

    FigureMesh& mesh;
    const Figure::Part& part;
    const Solid& shape;
    Measures measures;
    const float scale; // pixels a metre, as large as the part is drawn
    bool sharp = false;
    std::vector<OutlinePoint> outline;
    std::vector<ProfilePoint> profile;
    std::vector<uint32_t> starts; // the first vertex of each point of the profile
};

} // namespace

FigureMesh::FigureMesh(const Figure& figure, float pixelsPerMeter) {
    std::vector<Triangle> kinds[3];
    for (const Figure::Part& part : figure.parts)
        PartMesher(*this, part, pixelsPerMeter).Add(kinds[part.pattern != Pattern::None ? 2 : part.shadow ? 0 : 1]);
    for (const auto& kind : kinds)
        triangles.insert(triangles.end(), kind.begin(), kind.end());
    casting = kinds[0].size();
    plain = casting + kinds[1].size();
    const Pose rest = figure.PoseOf();
    for (const Vertex& vertex : vertices)
        reach = std::max(reach, rest[vertex.joint].Point(vertex.position).Length());
}

} // namespace Engine
