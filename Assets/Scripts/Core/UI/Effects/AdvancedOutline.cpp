/*
 * Rebuilds the mesh as several shifted copies in the outline colour, followed by the original
 * vertices, which are therefore drawn on top.
 */
#include "Core/UI/Effects/AdvancedOutline.h"

#include "packages/helpers/Utils/Const.h"

#include <cmath>

namespace Core {

using namespace Engine;

void AdvancedOutline::Change(Mesh& mesh, Vector2, const Graphic& graphic) {
    const int copies = int(pattern);
    if (mesh.empty() || copies <= 0 || color.a < Korvane::Helpers::Const::Tiny)
        return;
    Color outline = color;
    // A graphic that fades takes its outline along: 0.5 on 0.5 gives 0.25.
    if (useGraphicAlpha)
        outline.a *= graphic.GetColor().a;
    const float turn = pattern - float(copies);

    // The vertices are copied because the mesh is emptied and refilled below.
    const Mesh original = mesh;
    mesh.reserve(original.size() * size_t(copies + 1));
    mesh.clear();
    for (int copy = 0; copy < copies; copy++) {
        // A pattern of 8.5 gives 8 copies 45 degrees apart, the first of them turned by half a
        // step, 22.5 degrees.
        const float angle = 2 * Pi / float(copies) * (float(copy) + turn);
        const Vector2 away = Vector2{std::sin(angle), -std::cos(angle)} * (radius * radius);
        for (Vertex vertex : original) {
            vertex.position += away;
            vertex.color = vertex.line = outline;
            mesh.push_back(vertex);
        }
    }
    mesh.insert(mesh.end(), original.begin(), original.end());
}

void AdvancedOutline::Describe(Description<AdvancedOutline>& d) {
    d.Bases<MeshEffect>();
    d.Authored<&AdvancedOutline::color, &AdvancedOutline::radius, &AdvancedOutline::pattern,
               &AdvancedOutline::useGraphicAlpha>();
}

} // namespace Core
