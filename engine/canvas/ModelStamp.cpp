#include "engine/canvas/ModelStamp.h"

#include "engine/scene/CameraView.h"
#include "engine/scene/FigureMesh.h"
#include "engine/scene/Sunlight.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace Engine {

namespace {

constexpr int Finer = 3;            // drawn so many times as large, for smooth edges
constexpr float EdgeShare = 0.035f; // of the picture's size
constexpr Pixel Edge{255, 247, 226, 255};

struct Corner {
    float x, y, depth;
    Vector3 color; // as light, from 0
};

// The light of the scene without shadows; see the scene's shaders.
class Noon {
public:
    Vector3 Light(Vector3 albedo, Vector3 normal) const {
        const float strongest = std::max({albedo.x, albedo.y, albedo.z, 0.001f});
        const Vector3 rich = albedo * (albedo * (0.28f / strongest) + Vector3{0.72f, 0.72f, 0.72f});
        const Vector3 around = Mix(bounce, sky, normal.y * 0.5f + 0.5f);
        const float lit = std::clamp((Dot(normal, toSun) + 0.12f) / 1.12f, 0.0f, 1.0f);
        return rich * around + albedo * sun * lit;
    }

private:
    static Vector3 Squared(Color c, float power) { return Vector3{c.r * c.r, c.g * c.g, c.b * c.b} * power; }

    SceneLight light;
    Vector3 toSun =
        (CameraView::Right * light.toSun.x + Vector3{0, light.toSun.y, 0} + CameraView::Away * light.toSun.z)
            .Normalized();
    Vector3 sun = Squared(light.sun, light.sunPower), sky = Squared(light.sky, light.skyPower),
            bounce = Squared(light.bounce, light.bouncePower);
};

uint8_t ToByte(float light) {
    return uint8_t(std::lround(255 * std::sqrt(std::clamp(std::min(light, 0.2f * light + 0.74f), 0.0f, 1.0f))));
}

std::vector<Corner> Project(const FigureMesh& mesh, const Pose& pose) {
    const Noon noon;
    std::vector<Corner> corners;
    corners.reserve(mesh.vertices.size());
    for (const FigureMesh::Vertex& vertex : mesh.vertices) {
        const Matrix& joint = pose[vertex.joint];
        const Vector3 at = joint.Point(vertex.position);
        const auto part = [&](int shift) { return float(vertex.color >> shift & 255) / 255; };
        const Vector3 color{part(0), part(8), part(16)};
        const Vector3 normal = joint.ForNormals().Direction(vertex.normal).Normalized();
        corners.push_back({Dot(at, CameraView::Right), -Dot(at, CameraView::Up), Dot(at, CameraView::Into),
                           noon.Light(color * color, normal)});
    }
    return corners;
}

// Moves them to where they fill the square but for a margin.
void Fit(std::vector<Corner>& corners, float side, float margin) {
    const auto [left, right] = std::ranges::minmax(corners, {}, &Corner::x);
    const auto [top, bottom] = std::ranges::minmax(corners, {}, &Corner::y);
    const float scale = (side - 2 * margin) / std::max({right.x - left.x, bottom.y - top.y, 0.001f});
    const float x = (left.x + right.x) / 2, y = (top.y + bottom.y) / 2;
    for (Corner& corner : corners) {
        corner.x = (corner.x - x) * scale + side / 2;
        corner.y = (corner.y - y) * scale + side / 2;
    }
}

class Canvas {
public:
    explicit Canvas(int side) : picture(side, side), depths(size_t(side) * size_t(side), Far) {}

    void Draw(const Corner& a, const Corner& b, const Corner& c) {
        const float area = Cross(a, b, c.x, c.y);
        if (area >= 0)
            return; // it looks away
        const auto [left, right] = std::minmax({a.x, b.x, c.x});
        const auto [top, bottom] = std::minmax({a.y, b.y, c.y});
        const int side = picture.width;
        for (int y = std::max(int(top), 0); y <= std::min(int(bottom), side - 1); y++)
            for (int x = std::max(int(left), 0); x <= std::min(int(right), side - 1); x++) {
                const float px = float(x) + 0.5f, py = float(y) + 0.5f;
                const float ofA = Cross(b, c, px, py) / area, ofB = Cross(c, a, px, py) / area, ofC = 1 - ofA - ofB;
                if (ofA < 0 || ofB < 0 || ofC < 0)
                    continue;
                const float depth = a.depth * ofA + b.depth * ofB + c.depth * ofC;
                float& nearest = depths[size_t(y) * size_t(side) + size_t(x)];
                if (depth >= nearest)
                    continue;
                nearest = depth;
                const Vector3 light = a.color * ofA + b.color * ofB + c.color * ofC;
                picture.At(x, y) = {ToByte(light.x), ToByte(light.y), ToByte(light.z), 255};
            }
    }

    const Stamp& Picture() const { return picture; }

private:
    static constexpr float Far = std::numeric_limits<float>::max();
    // Twice the area of the triangle that the two make with a point; its sign tells the side.
    static float Cross(const Corner& a, const Corner& b, float x, float y) {
        return (b.x - a.x) * (y - a.y) - (b.y - a.y) * (x - a.x);
    }

    Stamp picture;
    std::vector<float> depths;
};

// Each pixel becomes the mean of those that it covers.
Stamp Smaller(const Stamp& fine) {
    Stamp result(fine.width / Finer, fine.height / Finer);
    for (int y = 0; y < result.height; y++)
        for (int x = 0; x < result.width; x++) {
            int r = 0, g = 0, b = 0, a = 0;
            for (int i = 0; i < Finer * Finer; i++) {
                const Pixel p = fine.At(x * Finer + i % Finer, y * Finer + i / Finer);
                r += p.r, g += p.g, b += p.b, a += p.a;
            }
            const auto mean = [](int sum) { return uint8_t(sum / (Finer * Finer)); };
            result.At(x, y) = {mean(r), mean(g), mean(b), mean(a)};
        }
    return result;
}

Stamp WithEdge(const Stamp& picture, float width) {
    Stamp result(picture.width, picture.height);
    const Stamp wider = picture.Grown(width);
    for (int y = 0; y < result.height; y++)
        for (int x = 0; x < result.width; x++) {
            const int cover = wider.At(x - wider.left, y - wider.top).a;
            const Pixel p = picture.At(x, y);
            const auto under = [&](uint8_t top, uint8_t edge) {
                return uint8_t(std::min(top + edge * cover / 255 * (255 - p.a) / 255, 255));
            };
            result.At(x, y) = {under(p.r, Edge.r), under(p.g, Edge.g), under(p.b, Edge.b), under(p.a, Edge.a)};
        }
    return result;
}

} // namespace

Stamp DrawModel(const Figure& figure, int size) {
    const float side = float(size * Finer), edge = EdgeShare * float(size);
    const float length = 2 * figure.GetBounds().extents.Length();
    const FigureMesh mesh(figure, side / std::max(length, 0.001f));
    if (size <= 0 || mesh.triangles.empty())
        return {};
    std::vector<Corner> corners = Project(mesh, figure.PoseOf());
    Fit(corners, side, (edge + 1) * Finer);
    Canvas canvas(size * Finer);
    for (const auto& [a, b, c] : mesh.triangles)
        canvas.Draw(corners[a], corners[b], corners[c]);
    return WithEdge(Smaller(canvas.Picture()), edge);
}

} // namespace Engine
