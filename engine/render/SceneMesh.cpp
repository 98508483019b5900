#include "engine/render/SceneMesh.h"

#include <algorithm>
#include <cmath>

namespace Engine {

void SceneMesh::Clear() {
    vertices.clear();
    casting.clear();
    solid.clear();
    floors.clear();
    water.clear();
}

void SceneMesh::Add(const FigureMesh& mesh, const Pose& pose, Matrix place, Color tint, float glow, bool withShadow) {
    // Two rooms may have the same wall: that of the one that is lit up hides the other. Nobody sees that it has come
    // nearer.
    constexpr float Nearer = 0.002f;
    const bool tinted = tint != Color{};
    if (tinted || glow > 0)
        place.at = place.at - CameraView::Into * Nearer;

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
        const auto add = [&](std::vector<uint32_t>& corners) {
            for (const uint32_t corner : {a, b, c})
                corners.push_back(first + corner);
        };
        if (withShadow && i < mesh.casting)
            add(casting);
        const Vertex& at = vertices[first + a];
        const Vector3 out =
            Cross(vertices[first + b].position - at.position, vertices[first + c].position - at.position);
        if (Dot(out, CameraView::Into) < 0)
            add(i < mesh.plain ? solid : at.pattern == uint8_t(Pattern::Water) ? water : floors);
    }
}

void SceneMesh::AddShadow(const FigureMesh& mesh, const Pose& pose, const Matrix& place) {
    if (mesh.casting == 0)
        return;
    const uint32_t first = uint32_t(vertices.size());
    for (const FigureMesh::Vertex& from : mesh.vertices)
        vertices.push_back({place.Point(pose[from.joint].Point(from.position))});
    for (size_t i = 0; i < mesh.casting; ++i)
        for (const uint32_t corner : mesh.triangles[i])
            casting.push_back(first + corner);
}

void SceneMesh::SortByDistance(std::vector<uint32_t>& corners) const {
    struct Triangle {
        float distance;
        uint32_t corners[3];
    };
    std::vector<Triangle> order;
    order.reserve(corners.size() / 3);
    for (size_t i = 0; i < corners.size(); i += 3)
        order.push_back(
            {Dot(vertices[corners[i]].position, CameraView::Into), {corners[i], corners[i + 1], corners[i + 2]}});
    std::ranges::stable_sort(order, {}, &Triangle::distance);
    corners.clear();
    for (const Triangle& triangle : order)
        corners.insert(corners.end(), std::begin(triangle.corners), std::end(triangle.corners));
}

} // namespace Engine
