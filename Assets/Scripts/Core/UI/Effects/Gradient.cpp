/*
 * Recolours each vertex by its place within the bounds of the whole mesh. Change measures the
 * bounds in a first pass, and At turns a place from 0 to 1 on both axes into a colour by the
 * chosen style.
 */
#include "Core/UI/Effects/Gradient.h"

#include <algorithm>

namespace Core {

using namespace Engine;

void Gradient::SetColors(ColorGradient colors) {
    gradient = std::move(colors);
    Redraw();
}

void Gradient::Change(Mesh& mesh, Vector2, const Graphic&) {
    if (mesh.empty())
        return;
    Vector2 min = mesh.front().position, max = min;
    for (const Vertex& vertex : mesh) {
        min = {std::min(min.x, vertex.position.x), std::min(min.y, vertex.position.y)};
        max = {std::max(max.x, vertex.position.x), std::max(max.y, vertex.position.y)};
    }
    // At least 1, so a flat mesh causes no division by zero. A mesh 0.5 wide therefore only
    // reaches u = 0.5.
    const Vector2 extent{std::max(1.0f, max.x - min.x), std::max(1.0f, max.y - min.y)};
    for (Vertex& vertex : mesh) {
        Color color = At((vertex.position.x - min.x) / extent.x, (vertex.position.y - min.y) / extent.y);
        color.a = Color(vertex.color).a;
        vertex.color = color;
    }
}

Color Gradient::At(float u, float v) const {
    // 0 in the middle, 1 at the middle of each side and about 1.41 in the corners.
    const float fromMiddle = Vector2{2 * u - 1, 2 * v - 1}.Length();
    switch (style) {
    case Style::Horizontal:
        return gradient.Evaluate(u);
    case Style::Vertical:
        return gradient.Evaluate(v);
    case Style::Diagonal:
        return gradient.Evaluate((u + v) / 2);
    case Style::Codiagonal:
        // Runs from the left bottom corner, where u = 0 and v = 1 give 0, to the right top one,
        // which gives 1.
        return gradient.Evaluate((u + 1 - v) / 2);
    case Style::Radial:
        return gradient.Evaluate(fromMiddle);
    case Style::XYRadius2RGB:
        return {u, v, std::min(fromMiddle, 1.0f)};
    }
    return {};
}

void Gradient::Describe(Description<Gradient>& d) {
    d.Bases<MeshEffect>();
    d.Authored<&Gradient::style, &Gradient::gradient>();
}

} // namespace Core
