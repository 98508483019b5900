#include "engine/render/SceneMesh.h"

#include "engine/scene/CameraView.h"

#include <algorithm>
#include <cmath>
#include <tuple>

namespace Engine {

void SceneMesh::Clear() {
    vertices.clear();
    casting.clear();
    solid.clear();
    floors.clear();
    water.clear();
}

void SceneMesh::Add(const FigureMesh& mesh, const Pose& pose, const Matrix& place, Color tint, float glow) {
    struct Joint {
        Matrix place, normals;
    };
    std::vector<Joint> joints;
    joints.reserve(pose.size());
    for (const Matrix& joint : pose) {
        const Matrix world = place * joint;
        joints.push_back({world, world.ForNormals()});
    }

    const uint32_t first = uint32_t(vertices.size());
    vertices.resize(first + mesh.vertices.size());
    const bool tinted = tint != Color{};
    const auto mix = [](uint32_t part, float by) { return uint8_t(std::min(float(part & 0xFF) * by, 255.0f)); };
    Vertex* to = vertices.data() + first;
    for (const FigureMesh::Vertex& from : mesh.vertices) {
        const Joint& joint = joints[from.joint];
        const Vector3 normal = joint.normals.Direction(from.normal);
        const float toByte = 127 / std::sqrt(std::max(Dot(normal, normal), 1e-12f));
        *to = {joint.place.Point(from.position),
               {int8_t(normal.x * toByte), int8_t(normal.y * toByte), int8_t(normal.z * toByte)},
               std::max(from.glow, uint8_t(glow * 255)),
               {uint8_t(from.color), uint8_t(from.color >> 8), uint8_t(from.color >> 16)},
               from.pattern};
        if (tinted) {
            to->color[0] = mix(from.color, tint.r);
            to->color[1] = mix(from.color >> 8, tint.g);
            to->color[2] = mix(from.color >> 16, tint.b);
        }
        ++to;
    }
    // Models are built from the ground up and looked at from above: their last parts hide the first ones.
    for (size_t i = mesh.triangles.size(); i-- > 0;) {
        const auto [a, b, c] = mesh.triangles[i];
        const uint32_t corners[] = {first + a, first + b, first + c};
        if (i < mesh.casting)
            casting.insert(casting.end(), std::begin(corners), std::end(corners));
        const Vector3 at = vertices[corners[0]].position;
        const Vector3 out = Cross(vertices[corners[1]].position - at, vertices[corners[2]].position - at);
        if (Dot(out, CameraView::Into) >= 0)
            continue;
        const bool isWater = vertices[corners[0]].pattern == uint8_t(Pattern::Water);
        auto& seen = i < mesh.plain ? solid : isWater ? water : floors;
        seen.insert(seen.end(), std::begin(corners), std::end(corners));
    }
}

std::vector<SceneMesh::Patch> SceneMesh::SortIntoPatches(std::vector<uint32_t>& corners) const {
    constexpr float Size = 4; // metres
    struct Triangle {
        int row, column;
        float distance;
        uint32_t corners[3];
    };
    std::vector<Triangle> order;
    order.reserve(corners.size() / 3);
    for (size_t i = 0; i < corners.size(); i += 3) {
        const Vector3 at = vertices[corners[i]].position;
        order.push_back({int(std::floor(Dot(at, CameraView::Up) / Size)),
                         int(std::floor(Dot(at, CameraView::Right) / Size)),
                         Dot(at, CameraView::Into),
                         {corners[i], corners[i + 1], corners[i + 2]}});
    }
    std::ranges::stable_sort(order, {}, [](const Triangle& t) { return std::tuple(t.row, t.column, t.distance); });

    std::vector<Patch> patches;
    corners.clear();
    for (size_t i = 0; i < order.size();) {
        const auto [row, column, distance, first] = order[i];
        Patch patch{{}, corners.size(), 0};
        Vector2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
        for (; i < order.size() && order[i].row == row && order[i].column == column; ++i)
            for (const uint32_t corner : order[i].corners) {
                const Vector3 at = vertices[corner].position;
                const Vector2 p{Dot(at, CameraView::Right), Dot(at, CameraView::Up)};
                low = {std::min(low.x, p.x), std::min(low.y, p.y)};
                high = {std::max(high.x, p.x), std::max(high.y, p.y)};
                corners.push_back(corner);
            }
        patch.area = {low.x, low.y, high.x - low.x, high.y - low.y};
        patch.count = corners.size() - patch.first;
        patches.push_back(patch);
    }
    return patches;
}

} // namespace Engine
