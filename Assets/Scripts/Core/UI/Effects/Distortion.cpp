/*
 * Moves each vertex by a blend of the four corner offsets, weighted by its place in the rectangle.
 */
#include "Core/UI/Effects/Distortion.h"

namespace Core {

using namespace Engine;

void Distortion::Change(Mesh& mesh, Vector2 size, const Graphic&) {
    if (size.x <= 0 || size.y <= 0)
        return;
    for (Vertex& vertex : mesh) {
        const float u = vertex.position.x / size.x, v = vertex.position.y / size.y;
        // Blends down both sides first, then across. If only the left top offset is set, to (8,
        // 0), the middle moves by (2, 0).
        const Vector2 left = Mix(offsetLeftTop, offsetLeftBottom, v), right = Mix(offsetRightTop, offsetRightBottom, v);
        vertex.position += Mix(left, right, u);
    }
}

void Distortion::Describe(Description<Distortion>& d) {
    d.Bases<MeshEffect>();
    d.Authored<&Distortion::offsetLeftBottom, &Distortion::offsetLeftTop, &Distortion::offsetRightBottom,
               &Distortion::offsetRightTop>();
}

} // namespace Core
